namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>A player's place on one board. Places of the same player are equal.</summary>
public sealed class LeaderboardPlayerData : DataModel, IEquatable<LeaderboardPlayerData>
{
    public string? PlayerId { get; set; }

    public string? Leaderboard { get; set; }

    public string? Extra { get; set; }

    public string? Tier { get; set; }

    public string? Bucket { get; set; }

    public long Rank { get; set; }

    public long Score { get; set; }

    public long PeriodOffset { get; set; }

    public bool Equals(LeaderboardPlayerData? other) => PlayerId == other?.PlayerId;

    public override bool Equals(object? obj) => obj is LeaderboardPlayerData other && Equals(other);

    public override int GetHashCode() => PlayerId?.GetHashCode(StringComparison.Ordinal) ?? 0;

    public override string ToString() =>
        $"PlayerId={PlayerId} Leaderboard={Leaderboard} Extra={Extra} Tier={Tier} Bucket={Bucket} Rank={Rank} Score={Score} PeriodOffset={PeriodOffset} ";

    protected override void Load(OrderedMap json)
    {
        PlayerId = DataModelHelpers.Text(json, "id") ?? PlayerId;
        Leaderboard = DataModelHelpers.Text(json, "name") ?? Leaderboard;
        Extra = DataModelHelpers.Text(json, "extra") ?? Extra;
        Tier = DataModelHelpers.Text(json, "tier");
        Bucket = DataModelHelpers.Text(json, "bucket");
        Rank = QXUtil.GetOrDefault(json, "rank", 0L);
        Score = QXUtil.GetOrDefault(json, "score", 0L);
        PeriodOffset = QXUtil.GetOrDefault(json, "period_offset", 0L);
    }
}
