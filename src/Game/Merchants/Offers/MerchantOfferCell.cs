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

    /// <summary>Where the rewards start from.</summary>
    public SceneObject? IconCoin, IconXP;

    public Label? OfferLabel, XPLabel;
    public SceneObject? DefaultBackground, FullfilledBackground, WiatBackground, CompleteCheckmark, DoneBanner, NormalGroup, WaitGroup;

    /// <summary>Shown for what pays more than usual.</summary>
    public SceneObject? BonusTag;

    public Label? BonusLabel;

    /// <summary>What it costs to end the wait.</summary>
    public Label? BuyThroughCost;

    public Label? WaitTimeLabel;

    /// <summary>What the missing goods cost.</summary>
    public Label? MissingCost;

    public WQButtonCallDelegate? SellButton;
    public WQButtonCallDelegate? BuyThroughSellButton, DismissButton;

    /// <summary>Ends the wait.</summary>
    public WQButtonCallDelegate? BuyThroughButton;

    /// <summary>Around the card that the player has chosen. Only there he can turn the offer down, or pay gems; on a card without it always.</summary>
    public SceneObject? ChosenMark;

    /// <summary>On the chosen card: leads to what brings forth the first thing that is missing.</summary>
    public GoToItem? source;

    public ParticleSystem? CompleteEffectEdge, CompleteEffectCenter;
    public WQDialog? ShowItemsDetailDialog;

    [Runtime] public ProtoMerchantOffer? data;
    [Runtime] public string OfferId = "";
    [Runtime] public string MerchantId = "";
    [Runtime] public int waitSeconds;

    /// <summary>The tutorial wants another card.</summary>
    [Runtime] public bool FTUELocked;

    private MerchantOfferItem[] lines = [];
    private bool isSold, canDismiss;

    public event Action<MerchantOfferCell>? Dismiss;

    public event Action<MerchantOfferCell>? Sold;

    /// <summary>The player looks at this card now.</summary>
    public event Action<MerchantOfferCell>? Chosen;

    /// <summary>The card is ready to be replaced.</summary>
    public event Action<MerchantOfferCell>? Unveil;

    public static event MerchantItemSoldHandler? OnMerchantItemSold;

    public static event MerchantItemBuyoutHandler? OnMerchantItemBuyout;

    public static event MerchantItemDismissHandler? OnMerchantItemDismiss;

    /// <summary>The player holds all that is asked for.</summary>
    public bool Checked { get; private set; }

    /// <summary>In gems, for the missing goods.</summary>
    public int buyThroughCost { get; private set; } = 10;

    public int buyThroughWaitCost { get; private set; } = 10;

    private bool IsOpen => data is { state: not ("wait" or "complete") } && !isSold;

    private bool IsChosen => ChosenMark == null || ChosenMark.Active;

    /// <summary>Their pictures.</summary>
    public IEnumerable<Sprite> Goods => Filled.Select(static filled => filled.Slot.Icon!);

    private IEnumerable<(OfferSlot Slot, MerchantOfferItem Line)> Filled => slots.TakeWhile(static slot => slot.IsComplete).Zip(lines);

    public static void RaiseMerchantItemSold(ProtoMerchantOffer offer, string merchant, string items, string requirements) =>
        OnMerchantItemSold?.Invoke(offer, merchant, items, requirements);

    public static void RaiseMerchantItemBuyout(ProtoMerchantOffer offer, string currency, int amount, string merchant, string resources) =>
        OnMerchantItemBuyout?.Invoke(offer, currency, amount, merchant, resources);

    public static void RaiseMerchantItemDismiss(string item) => OnMerchantItemDismiss?.Invoke(item);

    /// <param name="mo">May also be the next one on the same card.</param>
    /// <param name="isDismiss">The player may send it away.</param>
    public virtual void Setup(ProtoMerchantOffer mo, bool isDismiss)
    {
        (data, OfferId, lines, isSold, Checked, canDismiss) = (mo, mo.id ?? "", mo.items ?? [], false, false, isDismiss);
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
            // After the clock was set back the wait is no longer than from its beginning.
            var wait = MerchantBehavior.WaitSeconds(waitSeconds, Owner.Name == BoardCard);
            var remaining = (int)Math.Clamp(wait + data.dismissTime - WQTime.CurrentUnix(), 0, wait);
            buyThroughWaitCost = WQFastFinish.GetFastFinishCost(remaining);
            WaitTimeLabel.Write(WQTime.SecondsAsFormattedString(remaining));
            BuyThroughCost.Write($"{buyThroughWaitCost}");
        }
    }

    /// <summary>Counts what the player holds.</summary>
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
        ShowGround(Checked ? FullfilledBackground : DefaultBackground);
        CompleteCheckmark.Show(Checked);
        SetUpBuyThrough(false, 1f);
        ShowButtons();
        if (SellButton.Alive()?.Get<Button>() is { } sell && sell.IsUsable != Checked)
            sell.IsUsable = Checked;
    }

    public void SetWidgetsOnComplete()
    {
        foreach (var slot in slots)
            slot.ShowLabels(false);
        ShowButtons();
        DoneBanner.Show(true);
    }

    /// <summary>One good, for a merchant who counts himself.</summary>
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

    /// <summary>Tapped anywhere.</summary>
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
        // Who may not buy goods yet keeps the button that sells, in grey.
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
