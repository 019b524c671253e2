namespace Shopvane;

/// <summary>Goods that can be put on sale.</summary>
public class ValutCard : Component
{
    public Label label_itemName, label_itemAmount;
    public Sprite sprite_itemIcon;
    public SceneObject sprite_selectBG;

    private TradeValutDialog _parent;

    public ProtoInventoryItem Item { get; private set; }

    public void Setup(TradeValutDialog parent, ProtoInventoryItem item)
    {
        (_parent, Item, Owner.Name) = (parent, item, item.id);
        label_itemName.Text = item.GetItemTitle();
        label_itemAmount.Text = $"×{InventoryHelper.CountOf(item.id)}";
        sprite_itemIcon.SetSpriteToFit(item.icon);
        Selected(false);
    }

    public void Selected(bool isSelected) => sprite_selectBG.Active = isSelected;

    [Callable]
    public void OnClick() => _parent.OnItemCardShowSelected(this);
}
