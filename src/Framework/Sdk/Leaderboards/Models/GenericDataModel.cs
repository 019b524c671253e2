namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>An answer of any kind.</summary>
public sealed class GenericDataModel : ILoadJson
{
    public object? Data { get; private set; }

    public bool LoadJson(object? json)
    {
        Data = json;
        return json is not null;
    }
}
