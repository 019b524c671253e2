namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>The settings of a board.</summary>
public sealed class LeaderboardSettings : ILoadJson
{
    public OrderedMap? Settings { get; private set; }

    public bool LoadJson(object? json)
    {
        Settings = json as OrderedMap;
        return Settings is not null;
    }
}
