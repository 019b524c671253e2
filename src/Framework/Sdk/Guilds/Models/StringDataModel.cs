namespace QX.Vdk.GuildsModelV2;

/// <summary>An answer that is a plain text.</summary>
public sealed class StringDataModel : ILoadJson
{
    public string? Data { get; private set; }

    public bool LoadJson(object? json)
    {
        Data = json as string;
        return true;
    }
}
