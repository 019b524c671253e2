namespace Shopvane;

/// <summary>What customers drop lies there until somebody sweeps it away.</summary>
public partial class SuperMarket
{
    internal const float SecondsToNextRubbish = 10f;
    private const int RubbishOdds = 70;
    private const int LitterForGuests = 3;

    public MarketRubbish? rubbish;

    /// <summary>All litter that lies in the hall.</summary>
    public List<MarketRubbish> marketRubbishPool { get; } = [];

    private IEnumerator DisplayRubbish(MarketRubbish template)
    {
        var places = PathMgr.Owner.GetAllInChildren<MarketRubbishContainer>();
        while (true)
        {
            if (Rng.Range(0, 100) < RubbishOdds && marketRubbishPool.Count < MarketConst.arrRubbishNum[(int)marketLevel - 1]
                && places.FindAll(static place => place.Owner.Children.Count == 0) is { Count: > 0 } free)
                Drop(template, Rng.Pick(free));
            yield return Wait.Seconds(SecondsToNextRubbish);
        }
    }

    /// <summary>Leaves a few pieces of litter in each visited market once a day, to give guests something to do. Sweeping them counts as at home.</summary>
    private void LeaveLitterForGuests()
    {
        if (rubbish == null || !OnceADay.Take("SweptAt_" + ParkSystemManager.Instance.FriendUid))
            return;
        foreach (var place in PathMgr.Owner.GetAllInChildren<MarketRubbishContainer>().OrderBy(static _ => Rng.Value).Take(LitterForGuests))
            Drop(rubbish, place);
        MarketTools.Notice("visit_litter", 3f);
    }

    private void Drop(MarketRubbish template, MarketRubbishContainer place)
    {
        var dropped = MarketTools.AddChild(template, place.Owner);
        (dropped.wayPoint, dropped.robotDir) = (place.wayPoint, place.dir);
        marketRubbishPool.Add(dropped);
    }
}
