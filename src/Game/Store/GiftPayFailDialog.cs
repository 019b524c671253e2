namespace Shopvane;

/// <summary>Tells the player that a payment has failed and nothing was taken, and offers to try again.</summary>
public sealed class GiftPayFailDialog : Component
{
    public Sprite picture;
    public Label goodsLabel, priceLabel;

    private Action? again;

    public static void Open(string goods, string price, string picture, Action again)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<GiftPayFailDialog>() is not { } dialog)
            return;
        (dialog.goodsLabel.Text, dialog.priceLabel.Text, dialog.again) = (goods, price, again);
        dialog.picture.SetSpriteToFit(picture);
        WQEngineNotifications.RaiseSound("sndNotice");
    }

    [Callable]
    public void OnAgain()
    {
        WQUIManager.CloseDialog(Owner);
        again?.Invoke();
    }
}
