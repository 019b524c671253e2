namespace Shopvane;

/// <summary>What the shop and the design tables deal in.</summary>
public partial class Currency
{
    /// <summary>An item's picture, by its record.</summary>
    public static string IconOf(string item) => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item)?.icon ?? item;
}
