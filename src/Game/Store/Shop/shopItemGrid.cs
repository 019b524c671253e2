namespace Shopvane;

/// <summary>A card of the shop: a package, gems or coins for money, or some of them for a short film.</summary>
public sealed class shopItemGrid : Component
{
    private const int Place = 48;

    public Sprite shopIcon;
    public Label itemName, pricelabel;

    /// <summary>On cards of amounts: the bonus, and the currency's picture.</summary>
    public Label? sendMore;

    public Sprite? countIcon;

    /// <summary>Says that many buy it.</summary>
    public SceneObject? sailTab;

    /// <summary>The button for money, and the one for a film.</summary>
    public SceneObject? buyButton, filmButton;

    /// <summary>On cards of packages: what they contain.</summary>
    public GiftPackageItem[] rewards = [];

    private StorePanel shop;

    public StoreCurrency Row { get; private set; }

    private bool IsFilm => Row.type == StoreCurrency.Film;

    /// <summary>The package of the design data that stands for this card in the online catalogue; null for none.</summary>
    private ProtoInAppPurchase? Package =>
        !IsFilm && IAPManager.PackageAt(Row.payid) is { } package && Row.items is [{ key: var item }] && IAPManager.AmountOf(package, item) > 0
            ? package
            : null;

    /// <summary>What the online catalogue offers for this card; null while it is closed.</summary>
    private Economy.Item? Offer => Package is { } package ? EconomyRoad.OfferFor(package) : null;

    public void SetGridData(StorePanel Parent, StoreCurrency currency)
    {
        (shop, Row) = (Parent, currency);
        shopIcon.SetSpriteToFit(Row.icon);
        sailTab.Alive()?.Active = Row.ishotSail > 0;
        if (Row.type == StoreCurrency.Gift)
        {
            var gift = IAPManager_New.GetGift(Row.giftid)!;
            itemName.Text = GameText.Of(gift.name);
            PocketMoneyPill.ShowPrice(pricelabel, gift.payId);
            GiftPackageItem.ShowAll(rewards, gift.items);
            return;
        }
        var (item, amount) = IsFilm ? (Row.items[0].key, Films.RewardOf(Row.items[0].key)) : (Row.items[0].key, Goods()[0].amount);
        itemName.Text = LocaleFormatter.formatNumber(amount);
        countIcon!.SetSpriteToFit(Currency.IconOf(item));
        sendMore!.Text = IsFilm ? GameText.Of("Freevideo") : Row.Bonus is { Length: > 0 } bonus ? GameText.Of("StoreBonus", bonus) : "";
        buyButton!.Active = !IsFilm;
        filmButton!.Active = IsFilm;
        if (Package is { } package)
            PackageSale.ShowPrice(pricelabel, package);
        else if (!IsFilm)
            PocketMoneyPill.ShowPrice(pricelabel, Row.payid);
    }

    [Callable]
    public void OnClickBuy()
    {
        if (shop.IntroArrow.forceUnclickable)
            return;
        shop.ResetIdleTime();
        if (IsFilm)
            Films.WatchFor(Row.items[0].key, QRNSDKAssist.Shortage);
        else if (Row.type == StoreCurrency.Gift)
            IAPManager_New.OpenGiftDialog(Row.giftid, Place);
        else if (Offer is { } offer)
            EconomyRoad.Instance!.Buy(offer, PackageSale.BonusIn(Goods(), EconomyRoad.GoodsOf(offer.Adjustments)), Thank, Shrug);
        else
        {
            var goods = Goods();
            PaymentSDK.doCharge(Row.payid, Place, Currency.Words(goods), () => Deliver(goods), Shrug, Row.icon, Package?.id ?? "");
        }
    }

    private List<Currency.Item> Goods() => PackageSale.Grown(Offer is { } offer ? EconomyRoad.GoodsOf(offer.Adjustments) : Row.items);

    private void Deliver(List<Currency.Item> goods)
    {
        Prizes.Give(goods, "IAPCell", this != null ? Owner.Position : Vector3.Zero);
        Thank();
    }

    private void Shrug() => shop.Alive()?.keeper.Shrug();

    /// <summary>Thanks the player. The shop may be closed by now.</summary>
    private void Thank()
    {
        if (shop != null)
            shop.Thank();
        else
            ToasterHelper.ShowInfoToaster(GameText.Of("pay_thanks"), 1.5f);
    }
}
