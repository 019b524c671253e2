namespace Shopvane;

/// <summary>Mr Finch's shop: gems, coins and gift packages, and how far the player is with the next VIP level.</summary>
public sealed class StorePanel : Component, IGuidedShop
{
    /// <summary>Seconds until the shop has new materials.</summary>
    public const int refreshGapTIme = 300;

    private const string Known = "firstComestore";
    private const float WindowSeconds = 0.25f, BelowScreen = -700f;

    /// <summary>The packages on the page of gifts.</summary>
    private static readonly int[] Packages = [9, 4, 5];

    private static readonly int[] TourVoices = [0, 1, 4, 3], TourItems = [6, 2, 10, 0];

    public Checkbox diamondTab, coinTab, giftTab, toolsTab;

    /// <summary>Only shown to players who come from the little farm.</summary>
    public Checkbox animalsTab;

    public Grid animals;

    /// <summary>Replaces the list, and the VIP level below it.</summary>
    public MaterialPage materials;

    public SceneObject vip;

    /// <summary>The large cards come first, and the others follow the last of them.</summary>
    public Grid gifts, amounts;

    /// <summary>The ways to other windows, on the page of gifts.</summary>
    public SceneObject doors;

    /// <summary>Each is only shown while there is something left to buy behind it.</summary>
    public SceneObject offerDoor, packsDoor, lookDoor, robotDoor;

    public DraggablePanel list;
    public SceneObject window;

    /// <summary>Offers a tour of the shop on the first visit, until it was taken or something was bought.</summary>
    public SceneObject tourButton;

    public ShopKeeper keeper;
    public IntroduceGoodsTutorial IntroArrow;

    private float amountsFrom;
    private bool hasBought;

    public static StorePanel? Instance { get; private set; }

    public TabType curTab { get; private set; } = TabType.Diamond;

    public SceneObject? PaymentTab => coinTab.Owner;

    /// <summary>Opens the shop where it sells an item, or goes there if it is open.</summary>
    public static StorePanel? Open(string item)
    {
        var shop = Instance.Alive() ?? WQUIManager.Instance?.OpenShopDialog()?.Get<StorePanel>();
        shop?.ChangeTabCurrency(item == InventoryHelper.SoftCurrency ? TabType.Coin : TabType.Diamond);
        return shop;
    }

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        amountsFrom = amounts.Owner.LocalPosition.X;
        GiftPackageDialog_Small.Bought += OnGiftBought;
        WQEngineNotifications.UICloseDialog += OnDialogClosed;
        QRNSDKAssist.OnVideoSuccess += OnFilmWatched;
        IntroArrow.Init(this);
    }

    public override void OnDestroy()
    {
        GiftPackageDialog_Small.Bought -= OnGiftBought;
        WQEngineNotifications.UICloseDialog -= OnDialogClosed;
        QRNSDKAssist.OnVideoSuccess -= OnFilmWatched;
    }

    public override void Start()
    {
        WQEngineNotifications.RaiseStorePanel(false);
        WQEngineNotifications.RaiseSound("sndDoorChime");
        var isFirst = Prefs.GetInt(Known) == 0;
        Prefs.SetInt(Known, 1);
        tourButton.Active = false;
        TabOf(curTab).IsOn = true;
        diamondTab.OnChanged = isOn => Choose(isOn, TabType.Diamond);
        coinTab.OnChanged = isOn => Choose(isOn, TabType.Coin);
        giftTab.OnChanged = isOn => Choose(isOn, TabType.Gift);
        toolsTab.OnChanged = isOn => Choose(isOn, TabType.tools);
        animalsTab.OnChanged = isOn => Choose(isOn, TabType.animals);
        animalsTab.Owner.Active = ZaziZazu.Instance is { isVisitMode: false };
        window.Active = false;
        StartRoutine(SetOut());

        var place = window.LocalPosition;
        window.LocalPosition = place with { Y = BelowScreen };
        keeper.Arrive(() =>
        {
            Tween.Position(window, place, WindowSeconds).With(Ease.OutBack).InRealTime();
            keeper.Greet(isFirst);
            tourButton.Active = isFirst;
        });
    }

    /// <returns>False if it is shown already.</returns>
    public bool ChangeTabCurrency(TabType tab)
    {
        if (tab == curTab)
            return false;
        curTab = tab;
        TabOf(tab).IsOn = true;
        PopulateCurrency();
        return true;
    }

    public bool ShowCurrencies() => ChangeTabCurrency(TabType.Diamond);

    public SceneObject? FindCell(int itemId) =>
        Array.Find([.. gifts.Owner.Children, .. amounts.Owner.Children], (SceneObject cell) => cell.Active && cell.Get<shopItemGrid>()?.Row.id == itemId);

    public bool ScrollTo(SceneObject cell)
    {
        var (_, view, _) = list.Extent;
        if (MathF.Abs(list.Owner.ToLocal(cell.Position).X) < view / 2f - cell.Get<BoxCollider>()!.size.X / 2f)
            return false;
        list.SpringToMiddle(list.Owner.ToLocal(cell.Position));
        return true;
    }

    public void ResetIdleTime() => keeper.Wake();

    /// <summary>Called when something was paid for, here or in a window above the shop.</summary>
    public void Thank()
    {
        hasBought = true;
        tourButton.Active = false;
        keeper.Thank();
        PopulateCurrency();
    }

    /// <summary>Closes the shop, as what was bought waits outside.</summary>
    public void LetGo()
    {
        hasBought = true;
        WQUIManager.CloseDialog(Owner);
    }

    [Callable]
    public void OnTour()
    {
        tourButton.Active = false;
        ChangeTabCurrency(TabType.Diamond);
        IntroArrow.StartTutorial(TourVoices, TourItems);
    }

    [Callable]
    public static void OnVip() => WQUIManager.Instance?.OpenCustomDialog<ToboIntroVipPanel>();

    [Callable]
    public static void OnMonthCard() => MarketGiftManager.OpenMarketGift(MarketGiftType.Xianjin);

    [Callable]
    public static void OnLittleGifts() => WQUIManager.Instance?.OpenCustomDialog<WelfareDialog>();

    [Callable]
    public static void OnOffer() => MarketHud.OpenGiftLimit();

    [Callable]
    public static void OnPacks() => MotdManager.Open(MotdManager.Instance!.Offers);

    [Callable]
    public static void OnLooks() => WQUIManager.Instance?.OpenCustomDialog<ReplaceRoleDialog>();

    [Callable]
    public static void OnCompanions() => JueseUpDialog.Open(JueseEnum.QUELT, JueseUpDialog.OpenedByHud);

    [Callable]
    public static void OnRobot() => WQUIManager.Instance?.OpenCustomDialog<BuyJijiaDialog>();

    [Callable]
    public static void OnCode() => WQUIManager.Instance?.OpenCustomDialog<GiveActivationDialog>();

    [Callable]
    public void OnDialogClosing()
    {
        ShopKeeper.SayGoodbye(hasBought);
        WQEngineNotifications.RaiseStorePanel(true);
    }

    /// <summary>
    /// Shows the window and its goods one frame after the shop, while they are still below the screen. All at once would stop the game for a moment.
    /// </summary>
    private IEnumerator SetOut()
    {
        yield return null;
        window.Active = true;
        PopulateCurrency();
    }

    private void Choose(bool isOn, TabType tab)
    {
        if (isOn && ChangeTabCurrency(tab))
            keeper.Say(VLoc.T("Dialogs", "Shop_Tab_" + tab) ?? "");
    }

    private void PopulateCurrency()
    {
        List<StoreCurrency> rows = curTab == TabType.Gift
            ? [.. Packages.Select(RowOf).Where(IsThere)]
            : IAPManager_New.StoreCurrencyList.FindAll(row => row.tab + 1 == (int)curTab && IsThere(row));
        var packages = rows.FindAll(static row => row.type == StoreCurrency.Gift);
        gifts.Fill<shopItemGrid, StoreCurrency>(packages, (cell, row) => cell.SetGridData(this, row));
        var others = rows.Except(packages).ToList();
        amounts.perLine = (others.Count + 1) / 2;
        amounts.Fill<shopItemGrid, StoreCurrency>(others, (cell, row) => cell.SetGridData(this, row));
        amounts.Owner.LocalPosition = amounts.Owner.LocalPosition with { X = amountsFrom + (packages.Count - 1) * gifts.cell.X };
        doors.Active = curTab == TabType.Gift;
        doors.LocalPosition = amounts.Owner.LocalPosition;
        ShowDoors();
        var kinds = curTab == TabType.animals ? ZaziZazuManager.Instance!.GetBuyableAnimalsList() : [];
        animals.Fill<ZaziZazuShopItem, ZaziZazuAnimalsCategory>(kinds, static (cell, kind) => cell.Setup(kind));
        animals.perLine = (animals.Owner.Children.Count) / 2;
        animals.Reposition();
        list.Owner.Active = vip.Active = curTab != TabType.tools;
        materials.Owner.Active = curTab == TabType.tools;
        list.ResetPosition();
    }

    private void ShowDoors()
    {
        offerDoor.ShowInGrid(MarketHud.canOpen());
        packsDoor.ShowInGrid(MotdManager.Instance?.Offers.Any() == true);
        lookDoor.ShowInGrid(IconManager.getLockRoleList().Count > 0);
        robotDoor.ShowInGrid(!BuyJijiaDialog.IsBought);
    }

    private Checkbox TabOf(TabType tab) => tab switch
    {
        TabType.Coin => coinTab,
        TabType.Gift => giftTab,
        TabType.tools => toolsTab,
        TabType.animals => animalsTab,
        _ => diamondTab,
    };

    private static StoreCurrency RowOf(int package) =>
        new() { type = StoreCurrency.Gift, giftid = package, icon = IAPManager_New.GetGift(package)?.icon ?? "" };

    private static bool IsThere(StoreCurrency row) => row.type switch
    {
        StoreCurrency.Gift => IAPManager_New.GetGift(row.giftid) != null && !GiftPackageDialog_Small.IsSoldOut(row.giftid),
        StoreCurrency.Film => QRNSDKAssist.HasPosVideo(QRNSDKAssist.Shortage),
        _ => PayConstant.getPayPointPrice(row.payid) > 0,
    };

    private void OnGiftBought(Currency gift) => Thank();

    /// <summary>The player may have bought the last thing in the window that has closed.</summary>
    private void OnDialogClosed(string dialog) => ShowDoors();

    /// <summary>After the day's last film, its card goes.</summary>
    private void OnFilmWatched()
    {
        if (!QRNSDKAssist.HasPosVideo(QRNSDKAssist.Shortage))
            PopulateCurrency();
    }
}
