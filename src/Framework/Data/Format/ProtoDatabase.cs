namespace Shopvane;

/// <summary>The content of one data file.</summary>
public sealed class ProtoDatabase
{
    /// <summary>All records by id, in the order of the file.</summary>
    public OrderedDictionary<string, ProtoData> datas = [];
}
