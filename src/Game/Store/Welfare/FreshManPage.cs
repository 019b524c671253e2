namespace Shopvane;

/// <summary>The page of the pack for newcomers, which also brings a celebrity.</summary>
public sealed class FreshManPage : Component
{
    private const int Celebrity = 1;

    public Label titleLabel, textLabel, priceLabel;
    public GiftPackageItem[] items = [];
    public SceneObject buyButton, bought;

    private static WelfareGift Pack => WelfareGiftManager.GetGiftByType(WelfareGiftType.Xinshou);

    public override void Start()
    {
        titleLabel.Text = GameText.Of(Pack.name);
        textLabel.Text = GameText.Of(!Pack.IsBuyed && MarketStarNpcManager.isNpcUnlocked(Celebrity) ? "welfare_6_known" : Pack.desc);
        PocketMoneyPill.ShowPrice(priceLabel, Pack.Offer.PayId);
        GiftPackageItem.ShowAll(items, Pack.Offer.Goods);
        ShowState();
    }

    [Callable]
    public void OnBuy() => Pack.Buy(Pack.Offer, "welfare", () =>
    {
        if (!MarketStarNpcManager.isNpcUnlocked(Celebrity))
            MarketStarNpcManager.setNpcUnlock(Celebrity);
        if (this != null)
            ShowState();
    });

    private void ShowState()
    {
        buyButton.Active = !Pack.IsBuyed;
        bought.Active = Pack.IsBuyed;
    }
}
