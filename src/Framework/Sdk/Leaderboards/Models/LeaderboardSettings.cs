namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>How a board is set up.</summary>
public sealed class LeaderboardSettings : ILoadJson
{
    public OrderedMap? Settings { get; private set; }

    public bool LoadJson(object? json)
    {
        Settings = json as OrderedMap;
        return Settings is not null;
    }
}
