namespace Shopvane;

/// <summary>A parcel with goods of one kind.</summary>
public sealed class ZaduZorudPackage : SavedRecord
{
    public string itemId = "";
    public int amount = 1;

    public ProtoInventoryItem? Item => ItemManager.Instance?.GetItem(itemId);

    protected override void Exchange(SavedFields fields)
    {
        itemId = fields.Value("item", itemId);
        amount = fields.Value("quantity", amount, 1);
    }
}
