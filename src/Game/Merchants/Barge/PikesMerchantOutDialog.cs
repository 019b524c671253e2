namespace Shopvane;

/// <summary>The barge is away: what it will crave, when it comes, and what it costs to call it back.</summary>
public class PikesMerchantOutDialog : Component
{
    public Label? nextSpecialText, TimeLabel, SkipWaitButtonLabel;
    public Sprite? nextSpecialSprite;

    private Action? skipAction;
    private long endTime;
    private int price;

    public void Setup(string nextSpecial, long end, Action skip)
    {
        (endTime, skipAction) = (end, skip);
        if (ItemManager.Instance?.GetItem(nextSpecial) is { } special)
        {
            nextSpecialText.Write(VLoc.T2("Dialogs", "PikesBarge_Out_Special", "item", special.GetItemNameToken()));
            nextSpecialSprite.SetSpriteToFit(special.icon);
        }
        Update();
    }

    public override void Update()
    {
        if (skipAction is null)
            return;
        var left = (int)(endTime - WQTime.CurrentUnix());
        if (left <= 0)
        {
            Close();
            return;
        }
        price = WQFastFinish.GetFastFinishCost(left);
        TimeLabel.Write(WQTime.SecondsAsFormattedString(left, 3));
        SkipWaitButtonLabel.Write(price.ToString());
    }

    [Callable]
    public void Close() => WQUIManager.Instance?.CloseDialog(Owner);

    [Callable]
    public void OnSkip() => GemPurchase.Offer(price, "pike", "", "PikesBargeSkipWait", () => this != null && !Get<WQDialog>()!.IsClosing, () =>
    {
        Close();
        skipAction?.Invoke();
    });
}
