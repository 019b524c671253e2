namespace Shopvane;

/// <summary>A leaderboard as the publisher keeps it.</summary>
/// <param name="myRank">The player's own place; null when the answer tells none.</param>
/// <param name="ranks">The best, in the order of the answer.</param>
/// <param name="data">The answer itself.</param>
public sealed record CommonRankData(CommonRankItem? myRank, List<CommonRankItem> ranks, string data)
{
    /// <summary>Reads the publisher's answer. The leaderboard is empty when the answer holds none.</summary>
    public static CommonRankData Parse(string text)
    {
        var answer = Json.ReadMap(text) ?? [];
        if (SavedValue.Read(answer, "status", 1) == 0)
            answer = [];
        return new CommonRankData(
            answer.GetValueOrDefault("myRank") is OrderedMap own ? CommonRankItem.Parse(own) : null,
            [.. (answer.GetValueOrDefault("data") as List<object?> ?? []).OfType<OrderedMap>().Select(CommonRankItem.Parse)],
            text);
    }
}
