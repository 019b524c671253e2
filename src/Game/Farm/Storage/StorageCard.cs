namespace Shopvane;

/// <summary>Goods in a storage, and how many there are.</summary>
public class StorageCard : Component
{
    public Sprite icon;
    public Label AmountLabel;
    public SceneObject Selected;

    [Runtime] public ProtoInventoryItem? Item { get; private set; }

    public void SetItem(ProtoInventoryItem item)
    {
        Item = item;
        icon.SetSpriteToFit(item.icon);
        AmountLabel.Text = "×" + InventoryHelper.CountOf(item.id);
    }

    [Callable]
    public void OnClick() => GetInParents<StorageDialog>()?.Choose(Item);
}
