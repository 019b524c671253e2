namespace QX.Vdk.GuildsModelV2;

/// <summary>One page of the results of a search.</summary>
public sealed class SearchResultSet<T> : DataModel where T : class, ILoadJson, new()
{
    public int? Limit { get; private set; }

    public int? Offset { get; private set; }

    public List<T>? ResultSet { get; private set; }

    protected override void Load(OrderedMap json)
    {
        Limit = QXUtil.GetNullableInt32(json, "limit");
        Offset = QXUtil.GetNullableInt32(json, "offset");
        ResultSet = DataModelHelpers.Models<T>(json, "resultSet");
    }
}
