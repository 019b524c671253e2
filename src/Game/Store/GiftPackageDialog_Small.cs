namespace Shopvane;

/// <summary>A gift package of two or three things, for money. Leaving it is as easy as buying.</summary>
public class GiftPackageDialog_Small : Component
{
    /// <summary>Only once for each player.</summary>
    public const int FirstPurchase = 1;

    public Label titleLabel, descLabel, priceLabel;
    public GiftPackageItem[] rewards = [];

    /// <summary>A package was paid for and handed over.</summary>
    public static event Action<Currency>? Bought;

    private Currency gift;
    private int openPos;

    public void Setup(Currency package, int from)
    {
        (gift, openPos) = (package, from);
        titleLabel.Text = GameText.Of(gift.name);
        descLabel.Text = GameText.Of(gift.desc);
        PocketMoneyPill.ShowPrice(priceLabel, PayConstant.GetPayIdByGift(gift.id));
        GiftPackageItem.ShowAll(rewards, gift.items);
    }

    [Callable]
    public void OnBuy() => PaymentSDK.doCharge(PayConstant.GetPayIdByGift(gift.id), openPos, GameText.Of(gift.name), () =>
    {
        if (gift.id == FirstPurchase)
            Prefs.SetInt("QxFirstPay", 1);
        PaymentSDK.Deliver(gift.items, "Gift", Vector3.Zero);
        Bought?.Invoke(gift);
        ToasterHelper.ShowInfoToaster(GameText.Of("pay_thanks"), 1.5f);
        if (this != null)
            WQUIManager.Instance?.CloseDialog(Owner);
    }, picture: "gift-pack-2");
}
