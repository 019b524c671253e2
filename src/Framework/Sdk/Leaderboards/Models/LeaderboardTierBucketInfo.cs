namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>The first or the last places of each tier.</summary>
public sealed class LeaderboardTierBucketInfo : PlaceList
{
    public List<LeaderboardPlayerData> Entries => PlayerData;

    public override bool LoadJson(object? json)
    {
        if (json is not OrderedMap boards)
            return false;
        foreach (var (leaderboard, tiers) in boards)
            foreach (var (tier, value) in tiers as OrderedMap ?? [])
            {
                var fits = value switch
                {
                    List<object?> places => places.TrueForAll(place => Add(place, leaderboard, tier: tier)),
                    OrderedMap buckets => buckets.All(bucket =>
                        bucket.Value is not List<object?> places || places.TrueForAll(place => Add(place, leaderboard, null, tier, bucket.Key))),
                    _ => true,
                };
                if (!fits)
                    return false;
            }
        return true;
    }
}
