namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>The number of players in each tier.</summary>
public sealed class LeaderboardCardinalityInfo : ILoadJson
{
    /// <param name="Bucket">Null for the count of a whole tier.</param>
    public readonly record struct Entry(string Leaderboard, string Tier, string? Bucket, long Count)
    {
        public override string ToString() => Bucket is null
            ? $"LB {Leaderboard}, Tier {Tier}, Count = {Count}"
            : $"LB {Leaderboard}, Tier {Tier}, Bucket {Bucket}, Count = {Count}";
    }

    public List<Entry> Entries { get; } = [];

    public bool LoadJson(object? json) =>
        json is OrderedMap boards
        && boards.All(board => board.Value is OrderedMap tiers && tiers.All(tier => AddTier(board.Key, tier.Key, tier.Value)));

    private bool AddTier(string leaderboard, string tier, object? value) => value switch
    {
        long count => Add(leaderboard, tier, null, count),
        OrderedMap buckets => buckets.All(bucket => bucket.Value is long count && Add(leaderboard, tier, bucket.Key, count)),
        _ => false,
    };

    private bool Add(string leaderboard, string tier, string? bucket, long count)
    {
        Entries.Add(new Entry(leaderboard, tier, bucket, count));
        return true;
    }
}
