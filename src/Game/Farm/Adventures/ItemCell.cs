namespace Shopvane;

/// <summary>An item's picture, which tells its name when it is pressed.</summary>
public class ItemCell : Component
{
    public Sprite icon;
    public ItemTooltip tooltip;

    public void Show(string item)
    {
        tooltip.Item = ItemManager.Instance!.GetItem(item);
        icon.SetSpriteToFit(ItemManager.Instance.GetItem(item)?.icon);
    }
}
