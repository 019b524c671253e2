namespace QX.Vdk.GuildsModelV2;

/// <summary>Values under names that the game chooses.</summary>
public sealed class GenericDataModel : ILoadJson
{
    public OrderedMap? Data { get; private set; }

    public bool LoadJson(object? json)
    {
        Data = json as OrderedMap;
        return json is not null;
    }
}
