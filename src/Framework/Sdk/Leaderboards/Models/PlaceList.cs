namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>An answer made of places. What fits is kept up to the first one that doesn't.</summary>
public abstract class PlaceList : ILoadJson
{
    public List<LeaderboardPlayerData> PlayerData { get; } = [];

    public abstract bool LoadJson(object? json);

    /// <summary>What the answer's own order says of a place outweighs the place itself.</summary>
    protected bool Add(object? json, string leaderboard, string? playerId = null, string? tier = null, string? bucket = null)
    {
        if (!DataModelHelpers.LoadJsonOrDefault<LeaderboardPlayerData>(json, out var place))
            return false;
        place.Leaderboard = leaderboard;
        place.PlayerId = playerId ?? place.PlayerId;
        place.Tier = tier ?? place.Tier;
        place.Bucket = bucket ?? place.Bucket;
        PlayerData.Add(place);
        return true;
    }
}
