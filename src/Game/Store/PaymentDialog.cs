namespace Shopvane;

/// <summary>The bill: what is bought, for how much, and the way out.</summary>
public class PaymentDialog : Component
{
    public Sprite picture;
    public Label goodsLabel, priceLabel, payLabel, noteLabel;
    public Button payButton;

    private bool isPaid;

    /// <param name="payPoint">The product's number at the payment service.</param>
    /// <param name="goods">The text on the bill.</param>
    /// <param name="pictureName">The picture on the bill.</param>
    /// <param name="answer">Called once, however the bill closes, with whether the player pays.</param>
    public void Setup(int payPoint, string goods, string pictureName, Action<bool> answer)
    {
        picture.SetSpriteToFit(pictureName);
        goodsLabel.Text = goods;
        PocketMoneyPill.ShowPrice(priceLabel, payPoint);
        payLabel.Text = GameText.Of("pay_yes", priceLabel.Text);
        var (held, price) = (PocketMoney.Instance?.Held ?? 0, PayConstant.InPlayMoney(payPoint));
        payButton.IsUsable = held >= price;
        noteLabel.Text = payButton.IsUsable
            ? GameText.Of("pay_pocket", PayConstant.Words(held))
            : GameText.Of("pay_short", PayConstant.Words(price - held), PayConstant.Words(PocketMoney.ADay), PocketMoney.MinutesOfPlay);
        WQEngineNotifications.RaiseSound("sndScan");
        Get<WQDialog>()!.CloseDelegate += () => answer(isPaid);
    }

    [Callable]
    public void OnPay()
    {
        isPaid = true;
        WQUIManager.CloseDialog(Owner);
    }
}
