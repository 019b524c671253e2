namespace Shopvane;

/// <summary>A good that a merchant will ask for.</summary>
public class MerchantOfferPreviewCell : Component
{
    public Sprite? Icon;
    public Label? Name;

    public void Setup(string itemId)
    {
        var item = ItemManager.Instance?.GetItem(itemId);
        Icon.SetSpriteToFit(item?.icon);
        Name.Write(item?.GetItemTitle());
        if (Icon.Alive()?.Get<ItemTooltip>() is { } tooltip)
            tooltip.Item = item;
    }
}
