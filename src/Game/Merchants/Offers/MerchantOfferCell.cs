namespace Shopvane;

/// <summary>
/// The card of a merchant's offer: what he wants, what he pays, and the buttons to sell, to buy what is missing, to send the offer
/// away, or to end the wait for the next. Whoever owns the card puts the next offer in its place.
/// </summary>
public partial class MerchantOfferCell : WQTouchGridCell
{
    public delegate void MerchantItemSoldHandler(ProtoMerchantOffer offerData, string merchantName, string itemId, string itemRequirement);

    public delegate void MerchantItemBuyoutHandler(ProtoMerchantOffer offer, string currency, int amount, string merchantName, string resourceName);

    public delegate void MerchantItemDismissHandler(string resourceName);

    private const string BoardCard = "OrderBoardCard(Clone)";

    public Label? TitleLabel;
    public OfferSlot[] slots = [];

    /// <summary>Where the coins and the experience fly from.</summary>
    public SceneObject? IconCoin, IconXP;

    public Label? OfferLabel, XPLabel;
    public SceneObject? DefaultBackground, FullfilledBackground, WiatBackground, CompleteCheckmark, DoneBanner, NormalGroup, WaitGroup;

    /// <summary>Shown for an offer that pays more than usual.</summary>
    public SceneObject? BonusTag;

    public Label? BonusLabel;

    /// <summary>The price for ending the wait.</summary>
    public Label? BuyThroughCost;

    public Label? WaitTimeLabel;

    /// <summary>The price of the missing goods.</summary>
    public Label? MissingCost;

    public WQButtonCallDelegate? SellButton;
    public WQButtonCallDelegate? BuyThroughSellButton, DismissButton;

    /// <summary>Ends the wait for the next offer.</summary>
    public WQButtonCallDelegate? BuyThroughButton;

    /// <summary>
    /// Shown around the card that the player has chosen. Only there can the offer be
    /// sent away, or gems be paid. On a card without this mark that is always possible.
    /// </summary>
    public SceneObject? ChosenMark;

    /// <summary>Shown on the chosen card: leads to where the first missing good comes from.</summary>
    public GoToItem? source;

    public ParticleSystem? CompleteEffectEdge, CompleteEffectCenter;
    public WQDialog? ShowItemsDetailDialog;

    [Runtime] public ProtoMerchantOffer? data;
    [Runtime] public string OfferId = "";
    [Runtime] public string MerchantId = "";
    [Runtime] public int waitSeconds;

    private MerchantOfferItem[] lines = [];
    private bool isSold, canDismiss;

    public event Action<MerchantOfferCell>? Dismiss;

    public event Action<MerchantOfferCell>? Sold;

    /// <summary>Raised when the player taps the card.</summary>
    public event Action<MerchantOfferCell>? Chosen;

    /// <summary>Raised when the card can be replaced.</summary>
    public event Action<MerchantOfferCell>? Unveil;

    public static event MerchantItemSoldHandler? OnMerchantItemSold;

    public static event MerchantItemBuyoutHandler? OnMerchantItemBuyout;

    public static event MerchantItemDismissHandler? OnMerchantItemDismiss;

    /// <summary>Whether the card is locked, as a lesson wants another one.</summary>
    public bool FTUELocked { get; private set; }

    /// <summary>Whether the player holds everything that is asked for.</summary>
    public bool Checked { get; private set; }

    /// <summary>The price of the missing goods, in gems.</summary>
    public int buyThroughCost { get; private set; } = 10;

    public int buyThroughWaitCost { get; private set; } = 10;

    private bool IsOpen => data is { state: not ("wait" or "complete") } && !isSold;

    private bool IsChosen => ChosenMark == null || ChosenMark.Active;

    /// <summary>The pictures of the goods.</summary>
    public IEnumerable<Sprite> Goods => Filled.Select(static filled => filled.Slot.Icon!);

    private IEnumerable<(OfferSlot Slot, MerchantOfferItem Line)> Filled => slots.TakeWhile(static slot => slot.IsComplete).Zip(lines);

    public static void RaiseMerchantItemSold(ProtoMerchantOffer offer, string merchant, string items, string requirements) =>
        OnMerchantItemSold?.Invoke(offer, merchant, items, requirements);

    public static void RaiseMerchantItemBuyout(ProtoMerchantOffer offer, string currency, int amount, string merchant, string resources) =>
        OnMerchantItemBuyout?.Invoke(offer, currency, amount, merchant, resources);

    public static void RaiseMerchantItemDismiss(string item) => OnMerchantItemDismiss?.Invoke(item);

    /// <param name="mo">The offer, which may also be the next one on the same card.</param>
    /// <param name="isDismiss">Whether the player may send the offer away.</param>
    public virtual void Setup(ProtoMerchantOffer mo, bool isDismiss)
    {
        data = mo;
        OfferId = mo.id ?? "";
        lines = mo.items ?? [];
        isSold = false;
        Checked = false;
        canDismiss = isDismiss;
        OfferLabel.Write(LocaleFormatter.formatNumber(mo.coinPrice + mo.bonus, "number"));
        XPLabel.Write($"{mo.xp + mo.xpBonus}");
        BonusTag.Show(mo.bonus > 0);
        BonusLabel.Write($"+{(int)MathF.Round(100f * mo.bonus / Math.Max(1, mo.coinPrice))}%");
        WQEngineNotifications.ResourceChanged -= ResourceChangedCallback;
        if (mo.state == "wait")
        {
            ShowGround(WiatBackground);
            ShowGroup(isWaiting: true);
            ShowButtons();
            if (BuyThroughButton.Alive()?.Get<Button>() is { } skip)
                skip.IsUsable = true;
            Update();
            return;
        }
        WQEngineNotifications.ResourceChanged += ResourceChangedCallback;
        ShowGroup(isWaiting: false);
        foreach (var (slot, line) in Filled)
        {
            var item = ItemManager.Instance?.GetItem(line.itemId);
            slot.ShowGood(item);
            slot.Requirement.Write("/" + line.amount);
            slot.ShowLabels(true);
            TitleLabel.Write(item?.GetItemTitle());
        }
        if (mo.state == "complete")
        {
            SetWidgetsOnComplete();
            ShowGround(FullfilledBackground);
            return;
        }
        DoneBanner.Show(false);
        Check();
    }

    public override void OnDisable() => WQEngineNotifications.ResourceChanged -= ResourceChangedCallback;

    public override void OnDestroy() => WQToaster.DismissAllToasters();

    public override void Update()
    {
        if (data is null)
            return;
        if (data.state == "unveiling")
        {
            Unveil?.Invoke(this);
        }
        else if (data.state == "wait")
        {
            // If the clock was set back, the wait is no longer than a whole one.
            var wait = MerchantBehavior.WaitSeconds(waitSeconds, Owner.Name == BoardCard);
            var remaining = (int)Math.Clamp(wait + data.dismissTime - WQTime.CurrentUnix(), 0, wait);
            buyThroughWaitCost = WQFastFinish.GetFastFinishCost(remaining);
            WaitTimeLabel.Write(WQTime.SecondsAsFormattedString(remaining));
            BuyThroughCost.Write($"{buyThroughWaitCost}");
        }
    }

    /// <summary>Compares what is asked for with what the player holds, and shows the result.</summary>
    public void Check()
    {
        if (!IsOpen)
            return;
        Checked = true;
        foreach (var (slot, line) in Filled)
        {
            var have = InventoryHelper.CountOf(line.itemId);
            slot.ShowStock(have, line.amount);
            Checked &= have >= line.amount;
        }
        var isUsable = Checked && !FTUELocked;
        ShowGround(isUsable ? FullfilledBackground : DefaultBackground);
        CompleteCheckmark.Show(isUsable);
        SetUpBuyThrough(shouldShowToaster: false, 1f);
        ShowButtons();
        if (SellButton.Alive()?.Get<Button>() is { } sell && sell.IsUsable != isUsable)
            sell.IsUsable = isUsable;
    }

    /// <summary>Locks the card for a lesson, or unlocks it. A locked one looks like that.</summary>
    public void Lock(bool isLocked)
    {
        FTUELocked = isLocked;
        Check();
    }

    public void SetWidgetsOnComplete()
    {
        foreach (var slot in slots)
            slot.ShowLabels(false);
        ShowButtons();
        DoneBanner.Show(true);
    }

    /// <summary>Shows a single good, for a merchant whose dialog counts the stock itself.</summary>
    public void setResIcon(ProtoInventoryItem item, int amountNeeded, int resAllCount)
    {
        TitleLabel.Write(item.GetItemTitle());
        if (slots is not [var slot, ..])
            return;
        slot.ShowGood(item);
        slot.Requirement.Write("/" + amountNeeded);
        slot.ShowStock(resAllCount, amountNeeded);
        CompleteCheckmark.Show(resAllCount >= amountNeeded);
    }

    /// <summary>Called by a tap anywhere on the card.</summary>
    [Callable]
    public void Choose() => Chosen?.Invoke(this);

    public void ShowChosen(bool isChosen)
    {
        if (ChosenMark == null || ChosenMark.Active == isChosen)
            return;
        ChosenMark.Active = isChosen;
        ShowButtons();
    }

    private void ShowButtons()
    {
        // A player who may not buy goods yet keeps the button that sells, in grey.
        var canBuy = IsOpen && !Checked && BuyThroughSellButton != null && CanBuyGoods;
        Bind(SellButton, OnSell, IsOpen && !canBuy);
        Bind(BuyThroughSellButton, OnBuyThrough, canBuy && IsChosen);
        var missing = IsOpen && !Checked && IsChosen ? Array.Find(lines, static line => InventoryHelper.CountOf(line.itemId) < line.amount)?.itemId ?? "" : "";
        source.Alive()?.Setup(missing);
        source.Alive()?.Owner.Show(TuJianDialog.Knows(missing) && !Lessons.IsFTUEActive());
        Bind(DismissButton, OnDismiss, IsOpen && canDismiss && IsChosen);
        Bind(BuyThroughButton, OnBuyThroughWait, data is { state: "wait" } && IsChosen);
    }

    private static void Bind(WQButtonCallDelegate? button, OnActivate action, bool isShown)
    {
        if (button == null)
            return;
        button.OnActivateMethod = action;
        button.Owner.Active = isShown;
    }

    private void ShowGroup(bool isWaiting)
    {
        WaitGroup.Show(isWaiting);
        NormalGroup.Show(!isWaiting);
    }

    private void ShowGround(SceneObject? shown)
    {
        foreach (var ground in (ReadOnlySpan<SceneObject?>)[DefaultBackground, FullfilledBackground, WiatBackground])
            ground.Show(ground == shown);
    }

    private void ResourceChangedCallback(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName is null or "currency" && Array.Exists(lines, line => line.itemId == itemName))
            Check();
    }
}
