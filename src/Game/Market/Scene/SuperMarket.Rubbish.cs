namespace Shopvane;

/// <summary>What customers drop lies there until somebody sweeps it away.</summary>
public partial class SuperMarket
{
    internal const float SecondsToNextRubbish = 10f;
    private const int RubbishOdds = 70;
    private const int LitterForGuests = 3;

    public MarketRubbish? rubbish;

    /// <summary>What lies in the hall now.</summary>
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

    /// <summary>A guest has something to do as well: once a day he finds a few pieces in each market, and what he sweeps counts as at home.</summary>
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
