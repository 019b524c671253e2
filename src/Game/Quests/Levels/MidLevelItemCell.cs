namespace Shopvane;

/// <summary>Part of a gift between two levels.</summary>
public class MidLevelItemCell : Component
{
    public Sprite Icon;
    public Label Label;

    private string itemId = "";
    private int amount;

    public void Setup(string item, int count)
    {
        (itemId, amount) = (item, count);
        if (ItemManager.Instance?.GetItem(item) is not { } record)
            return;
        Icon.SetSpriteToFit(record.icon);
        Icon.Get<ItemTooltip>()!.Item = record;
        Label.Text = VLoc.T2("Dialogs", "MidLevel_Reward", "amount", LocaleFormatter.formatNumber(count), "itemName", record.GetItemNameToken(count)) ?? "";
    }

    /// <summary>Lets this part of the gift fly to its counter.</summary>
    /// <param name="place">The position among the parts of the gift, which leave one after the other.</param>
    public void DropDoober(int place) =>
        WQUIManager.Instance!.CreateMyDoober(itemId, amount, Icon.Owner.Position, 0f, grantImmediate: false, 1, 0)
            .Get<MyDoober>()!.pauseTime = 0.6f + 0.4f * place;
}
