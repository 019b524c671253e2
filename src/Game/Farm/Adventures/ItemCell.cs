namespace Shopvane;

/// <summary>An item's picture, which tells its name when it is pressed.</summary>
public class ItemCell : Component
{
    public Sprite icon;
    public ItemTooltip tooltip;

    /// <summary>The item's name, where there is room for it.</summary>
    public Label? nameLabel;

    public void Show(string item)
    {
        var record = ItemManager.Instance!.GetItem(item);
        tooltip.Item = record;
        icon.SetSpriteToFit(record?.icon);
        nameLabel.Write(record?.GetItemTitle());
    }
}
