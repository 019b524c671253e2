namespace QX.Vdk.GuildsModelV2;

/// <summary>A new object, and its address at the service.</summary>
public sealed class CreatedObject<T> : DataModel where T : class, ILoadJson, new()
{
    public string? Location { get; private set; }

    public T? Object { get; private set; }

    protected override void Load(OrderedMap json)
    {
        Location = DataModelHelpers.Text(json, "location");
        Object = DataModelHelpers.Model<T>(json, "object");
    }
}
