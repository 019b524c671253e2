namespace Shopvane;

/// <summary>
/// Shows what is in a chest before it is opened. Every third chest is a lucky one: VIPs find two more things in it, and there may be more to buy for pocket
/// money.
/// </summary>
public class HopeBox : Component
{
    private const string Counter = "OpenHopeBoxTime";
    private const int Lucky = 3, More = 2, ChestPackage = 100, FriendPackage = 102, PaidPackage = 3, Place = 51;
    private const float RowWidth = 600f, CardWidth = 166f, LargestCard = 1.1f;

    public Sprite picture;
    public GiftPackageItem[] finds = [];

    /// <summary>The row of all finds.</summary>
    public SceneObject row;

    public SceneObject vip, offer;
    public Label offerText, priceLabel;

    private TreasureChestController chest;

    private static bool IsLucky => Prefs.GetInt(Counter) == 0;

    public static void CountOpened() => Prefs.SetInt(Counter, (Prefs.GetInt(Counter) + 1) % Lucky);

    /// <summary>Draws what VIPs find on top if this is a lucky chest. The same thing may come twice.</summary>
    public static List<Currency.Item> DrawExtras() =>
        IsLucky && IAPManager_New.CurVipLevel > 0 && IAPManager_New.GetGift(WQGameManager.VisitMode ? FriendPackage : ChestPackage) is { } package
            ? [.. Enumerable.Range(0, More).Select(_ => Weighted.Pick(package.items, ChanceOf)).OfType<Currency.Item>()]
            : [];

    public void Setup(TreasureChestController opened, IReadOnlyDictionary<string, int> contents, bool hasExtras)
    {
        chest = opened;
        WQEngineNotifications.RaiseSound("sndCollectTreasure");
        picture.SetSpriteToFit(chest.openPicture);
        GiftPackageItem.ShowAll(finds, [.. contents.Select(static find => new Currency.Item { key = find.Key, amount = find.Value })]);
        row.LocalScale = new Vector3(Math.Min(LargestCard, RowWidth / (CardWidth * contents.Count)));
        vip.Active = hasExtras;
        var package = IsLucky ? IAPManager_New.OfferNow(PaidPackage) : null;
        offer.Active = package != null;
        if (package is null)
            return;
        offerText.Text = Currency.Words(package.items);
        PocketMoneyPill.ShowPrice(priceLabel, package.payId);
    }

    [Callable]
    public void OnConfirm() => WQUIManager.CloseDialog(Owner);

    /// <summary>Opens the chest however the window was closed: the player gets what was shown.</summary>
    [Callable]
    public void OnDialogClosing() => chest.Alive()?.BeginOpening();

    [Callable]
    public void Pay()
    {
        if (IAPManager_New.GetGift(PaidPackage) is not { } package)
            return;
        PaymentSDK.doCharge(package.payId, Place, Currency.Words(package.items), () =>
        {
            Prizes.Give(package.items, nameof(HopeBox), Vector3.Zero);
            ToasterHelper.ShowInfoToaster(GameText.Of("pay_thanks"), 1.5f);
            if (this != null)
                OnConfirm();
        }, picture: package.icon);
    }

    private static int ChanceOf(Currency.Item item) => (int)MathF.Round(item.getIconToFloat() * 100f);
}
