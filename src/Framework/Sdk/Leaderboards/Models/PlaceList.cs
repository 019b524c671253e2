namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>An answer made of places. Reading stops at the first one that is invalid.</summary>
public abstract class PlaceList : ILoadJson
{
    public List<LeaderboardPlayerData> PlayerData { get; } = [];

    public abstract bool LoadJson(object? json);

    /// <summary>Adds a place. What the structure of the answer says about it wins over what the place itself says.</summary>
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
