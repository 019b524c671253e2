namespace Shopvane;

/// <summary>Fans come along with a star: more of them with each level of the friendship.</summary>
public partial class MarketStarNpcManager
{
    /// <summary>How many fans carry a present at the same time.</summary>
    private const int FanBubbleCount = 5;

    private const float LeastBetweenCalls = 1f, MostBetweenCalls = 3f;

    private readonly List<MarketStarNpcFans> StarNpcs = [];

    /// <summary>Seconds until somebody calls from the left and from the right of the entrance.</summary>
    private readonly float[] nextCalls = new float[2];

    /// <summary>The fans of the current visit.</summary>
    public IReadOnlyList<MarketStarNpcFans> GetStarNpcs() => StarNpcs;

    public void CreateStarNpcFans(MarketStarNpcBuyer star)
    {
        StarNpcs.Clear();
        // One side begins, the other one answers.
        (nextCalls[0], nextCalls[1]) = (0f, LeastBetweenCalls);
        var template = WQAssetManager.Load<MarketStarNpcFans>("supermarket/fan");
        var count = star.getNpcConfig().starFanCount;
        for (var i = 0; template != null && i < count; i++)
        {
            var fan = star.Market.GenNpc(template);
            fan.Join(star, i, count);
            StarNpcs.Add(fan);
        }
    }

    internal void Forget(MarketStarNpcFans fan) => StarNpcs.Remove(fan);

    /// <summary>Gives all fans other places around the star, who has turned.</summary>
    internal void ResetFansTarget(float yaw)
    {
        var places = Enumerable.Range(0, StarNpcs.Count).ToList();
        foreach (var fan in StarNpcs)
        {
            var place = Rng.Pick(places);
            places.Remove(place);
            fan.resetMoveOffsetValue(yaw, place);
        }
    }

    /// <summary>While the star walks in, the fans call out to it.</summary>
    internal void UpdateFanTalkTip()
    {
        for (var line = 0; line < nextCalls.Length; line++)
        {
            nextCalls[line] -= Clock.Delta;
            if (nextCalls[line] > 0f)
                continue;
            nextCalls[line] = Rng.Range(LeastBetweenCalls, MostBetweenCalls);
            PickFan(line)?.Call();
        }
    }

    /// <summary>While the star is in the hall, the fans there have presents for the player.</summary>
    internal void UpdateFanClickBubble()
    {
        var shown = 0;
        foreach (var fan in StarNpcs)
            if (fan.isOnClickBubble)
                shown++;
        while (shown < FanBubbleCount && PickFan(null) is { } next)
        {
            next.ShowClickBubble();
            shown++;
        }
    }

    /// <summary>A random fan of this line; without a line, a random fan in the hall who has no present yet.</summary>
    private MarketStarNpcFans? PickFan(int? line)
    {
        MarketStarNpcFans? chosen = null;
        var seen = 0;
        foreach (var fan in StarNpcs)
            if ((line is null ? fan.isNpcInMarket && !fan.isOnClickBubble : fan.welcomePath == line) && Rng.Range(0, ++seen) == 0)
                chosen = fan;
        return chosen;
    }
}
