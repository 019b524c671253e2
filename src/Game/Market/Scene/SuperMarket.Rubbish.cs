namespace Shopvane;

/// <summary>What customers drop lies there until somebody sweeps it away.</summary>
public partial class SuperMarket
{
    private const float SecondsToNextRubbish = 10f;
    private const int RubbishOdds = 70;
    private const int LitterForGuests = 3;

    private double droppedAt = double.NegativeInfinity;

    public MarketRubbish? rubbish;

    /// <summary>All litter that lies in the hall.</summary>
    public List<MarketRubbish> marketRubbishPool { get; } = [];

    /// <summary>How long a player who looks for litter has to wait on a clean floor; 0 if a piece can fall at once.</summary>
    public float SecondsToRubbish => marketRubbishPool.Count > 0 ? 0f : MathF.Max(0f, SecondsToNextRubbish - (float)(Clock.Time - droppedAt));

    private List<MarketRubbishContainer> RubbishPlaces => PathMgr.Owner.GetAllInChildren<MarketRubbishContainer>();

    /// <summary>Finds some litter for a player who looks for it. On a clean floor, a piece falls.</summary>
    public MarketRubbish? FindRubbish()
    {
        if (marketRubbishPool.Count == 0 && rubbish != null)
            Drop(rubbish, Rng.Pick(RubbishPlaces));
        return marketRubbishPool.Find(static piece => piece != null);
    }

    private IEnumerator DisplayRubbish(MarketRubbish template)
    {
        var places = RubbishPlaces;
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
        foreach (var place in RubbishPlaces.OrderBy(static _ => Rng.Value).Take(LitterForGuests))
            Drop(rubbish, place);
        MarketTools.Notice("visit_litter", 3f);
    }

    private void Drop(MarketRubbish template, MarketRubbishContainer place)
    {
        var dropped = MarketTools.AddChild(template, place.Owner);
        (dropped.wayPoint, dropped.robotDir) = (place.wayPoint, place.dir);
        marketRubbishPool.Add(dropped);
        droppedAt = Clock.Time;
    }
}
