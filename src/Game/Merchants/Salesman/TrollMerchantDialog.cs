namespace Shopvane;

/// <summary>What the travelling salesman wishes for, and what he pays. What is missing can be bought.</summary>
public class TrollMerchantDialog : Component
{
    public MerchantOfferCell RequirementResPrefab;
    public Grid RequirementGrid;

    /// <summary>The amounts of coins and of experience.</summary>
    public Label[] RewardLabels = [];

    public Label? BonusLabel, trollItemTimer, BuyoutLabel;

    /// <summary>The salesman's own words.</summary>
    public Label? words;

    /// <summary>The button that hands everything over, and the one that buys what is missing first.</summary>
    public SceneObject? handOver, BuyoutButton;

    private readonly List<MerchantOfferCell> cells = [];
    private ProtoTrollMerchantOrder? _order;
    private int shownSeconds = -1;
    private bool isPaid;

    public delegate void TrollMerchantViewDialogHandler(string merchantId);

    public static event TrollMerchantViewDialogHandler? TrollMerchantViewDialog;

    public event Action? Complete;

    public event Action? Skipped;

    public event Action? Closed;

    private Dictionary<string, int> Wishes => _order?.cost ?? [];

    private int Price => InventoryHelper.Currency is { } purse ? InventoryHelper.GetRemainingItemsCost(Wishes, purse) : 0;

    public void Setup(string merchantId)
    {
        TrollMerchantViewDialog?.Invoke(merchantId);
        _order = MerchantManager.Instance?.GetActiveTrollOrder(merchantId, createNewIfNeeded: true);
        if (_order is null)
        {
            Close();
            return;
        }
        Prefs.SetInt(MerchantManager.SeenWishes + merchantId, 1);
        foreach (var (label, amount) in RewardLabels.Zip(_order.reward!.Values))
            label.Text = LocaleFormatter.formatNumber(amount, "number");
        var bonus = (int)Math.Round((MerchantManager.Instance!.GetMerchant(merchantId)?.goldBonusMultiplier ?? 1f) * 100.0) - 100;
        BonusLabel.Write(VLoc.T2("Dialogs", "TrollFeeding_Bonus", "bonus", bonus));
        if (Wishes.LastOrDefault() is { Key: { } item, Value: var count } && ItemManager.Instance?.GetItem(item) is { } wish)
            words.Write(VLoc.T2("Dialogs", "Traveling_Salesman_Wish", "item", wish.GetItemNameToken(count)));
        foreach (var _ in Wishes)
            cells.Add(UIHelper.AddChild(RequirementGrid.Owner, RequirementResPrefab.Owner).Get<MerchantOfferCell>()!);
        RequirementGrid.Reposition();
        ShowGoods();
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        Update();
    }

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    public override void Update()
    {
        if (_order is null || isPaid)
            return;
        var left = (int)MathF.Max(0f, WQTime.SecondsUntil(_order.endtime));
        if (left == shownSeconds)
            return;
        shownSeconds = left;
        trollItemTimer.Write(WQTime.SecondsAsFormattedString(left));
        if (left > 0)
            return;
        Close();
        WQGenericDialog.Open(VLoc.T("Dialogs", "Traveling_Salesman_Title"), VLoc.T("Dialogs", "TrollFeeding_TooLate"), VLoc.T("App", "OK"), null);
    }

    [Callable]
    public void Close() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnDialogClosing() => Closed?.Invoke();

    [Callable]
    public static void OpenAboutDialog() => WQUIManager.Instance?.OpenCustomDialog<TravelingSalesmanInfoDialog>();

    [Callable]
    public void OrderSkippedCallback() => Farewell.Ask("ui_NotToday", Price == 0 ? Wishes : null, () =>
    {
        if (this == null || isPaid)
            return;
        Skipped?.Invoke();
        Close();
    });

    /// <summary>Takes the goods, and gems for those that are missing. Nothing is taken if the gems aren't enough.</summary>
    [Callable]
    public void OnBuyOut()
    {
        var price = Price;
        GemPurchase.Offer(price, "troll_merchant", "buyout", "TrollRequirements", IsStillWanted, () =>
        {
            isPaid = true;
            foreach (var (item, amount) in Wishes)
            {
                InventoryHelper.Currency!.Remove(item, Math.Min(amount, InventoryHelper.CountOf(item)), "TrollRequirements");
                InventoryHelper.Flags?.Add("soldAtMerchants" + item, amount, "Achievements");
            }
            InventoryHelper.AddProgress(1);
            WQEngineNotifications.RaiseSound("NickDance");
            Complete?.Invoke();
            Close();
        });

        bool IsStillWanted() => this != null && _order is { state: "active" } && !isPaid && Price == price;
    }

    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (!isPaid && Wishes.ContainsKey(itemName))
            ShowGoods();
    }

    private void ShowGoods()
    {
        foreach (var (cell, (item, amount)) in cells.Zip(Wishes))
            if (ItemManager.Instance?.GetItem(item) is { } record)
                cell.setResIcon(record, amount, InventoryHelper.CountOf(item));
        var price = Price;
        handOver.Show(price == 0);
        BuyoutButton.Show(price > 0);
        BuyoutLabel.Write($"{price}");
    }
}
