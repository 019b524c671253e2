namespace Shopvane;

/// <summary>One thing in a gift package.</summary>
public class GiftPackageItem : Component
{
    public Sprite icon;
    public Label amount, nameLabel;

    public void Show(Currency.Item item)
    {
        icon.SetSpriteToFit(item.Icon);
        amount.Text = "×" + LocaleFormatter.formatNumber(item.amount);
        nameLabel.Text = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item.key)?.GetItemName() ?? "";
    }
}
