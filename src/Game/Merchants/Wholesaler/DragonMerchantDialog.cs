using System.Globalization;

namespace Shopvane;

/// <summary>The wholesaler's crates. Each is filled with a tap; the whole set brings a stamp and experience.</summary>
public class DragonMerchantDialog : Component
{
    public delegate void DragonMerchantOrderCompleteHandler(DragonMerchantDialog dragonMerchantDialog);

    public delegate void DragonMerchantAllOrdersHandler(DragonMerchantDialog dragonMerchantDialog);

    /// <summary>How far crates stand apart. They move together if there are too many for a row.</summary>
    private static readonly Vector2 CrateRoom = new(196f, 139f);

    private const int CratesInRow = 4;

    /// <summary>The size of crates on the wagon's roof, how far apart they stand there, and how long loading one takes.</summary>
    private const float LoadedSize = 0.34f, LoadedWidth = 53f, LoadedHeight = 40f, LoadSeconds = 0.7f;

    public MerchantOfferCell MerchantOfferCellPrefab;

    /// <summary>The middle of the first row. Each good has a row of its own.</summary>
    public SceneObject ItemGrid;

    /// <summary>The middle of the lowest row on the wagon.</summary>
    public SceneObject wagon;

    public Label? TimeLabel, RewardXPLabel, BuyThroughCostLabel, ExtendCostLabel, LeftLabel;
    public WQLocLabel? ExtendDescLabel;
    public Sprite? StampIcon;
    public SceneObject? SkipButton, ExtendButton, ExtendedGroup, BuyThroughButton;

    private string _merchantId = "";
    private long _merchantTimestamp;
    private int _activeSeconds, _buyThroughCost, _extendCost, _extendDuration, shownSeconds = -1, loaded;
    private List<ProtoMerchantOffer> _offers = [];

    public event Action? Complete;

    public event Action? Skip;

    public event Action? Extend;

    public static event DragonMerchantOrderCompleteHandler? OnDragonMerchantOrderComplete;

    public static event DragonMerchantAllOrdersHandler? OnDragonMerchantAllOrdersComplete;

    private static MerchantManager Merchants => MerchantManager.Instance!;

    private List<ProtoMerchantOffer> Open => _offers.FindAll(static crate => crate.state != "complete");

    /// <summary>The part of the price that is taken off, given as a number or a rule.</summary>
    private static float Discount
    {
        get
        {
            var tuning = TuningManager.GetProtoTuning("WholesalerDiscount");
            return float.TryParse(tuning?.stringValue, CultureInfo.InvariantCulture, out var part) ? part : (tuning?.expressionValue).EvaluateOrDefault(0f);
        }
    }

    /// <param name="merchantId">The merchant whose crates they are.</param>
    /// <param name="offers">The offers, one for each crate.</param>
    /// <param name="timestamp">When the merchant came.</param>
    /// <param name="activeSeconds">How long the merchant stays.</param>
    /// <param name="extendCost">The price of a longer stay, in gems.</param>
    /// <param name="extendDuration">How much longer the merchant can stay; 0 when he has been asked already.</param>
    public void Setup(string merchantId, List<ProtoMerchantOffer> offers, long timestamp, int activeSeconds, int extendCost, int extendDuration)
    {
        _merchantId = merchantId;
        _offers = offers;
        _merchantTimestamp = timestamp;
        _activeSeconds = activeSeconds;
        (_extendCost, _extendDuration) = (extendCost, extendDuration);
        RewardXPLabel.Write("+" + LocaleFormatter.formatNumber(Merchants.GetBonusXPAmount(merchantId)));
        StampIcon.SetSpriteToFit(ItemManager.Instance?.GetItem(MerchantManager.PeekStampReward())?.icon);
        ExtendDescLabel.Alive()?.Localize("duration", WQTime.SecondsAsFormattedString(extendDuration));
        ExtendCostLabel.Write($"{extendCost}");
        var row = 0;
        foreach (var good in offers.GroupBy(static crate => crate.itemId))
        {
            var count = good.Count();
            var room = MathF.Min(CrateRoom.X, CrateRoom.X * CratesInRow / count);
            foreach (var (column, crate) in good.Index())
            {
                var cell = AddOfferCell(crate);
                cell.Owner.LocalPosition = new Vector3((column - (count - 1) / 2f) * room, -row * CrateRoom.Y, 0f);
                if (crate.state == "complete")
                    Load(cell, 0f);
            }
            row++;
        }
        ShowState();
    }

    public override void Update()
    {
        var left = (int)(_activeSeconds + _merchantTimestamp - WQTime.CurrentUnix());
        if (left == shownSeconds || _offers.Count == 0)
            return;
        shownSeconds = left;
        if (left >= 0 || Open.Count == 0)
        {
            TimeLabel.Write(WQTime.SecondsAsFormattedString(left, 2));
            return;
        }
        Close();
        WQGenericDialog.Open(VLoc.T("Dialogs", "Wholesaler"), VLoc.T("Dialogs", "Wholesaler_TooLate"), VLoc.T("App", "OK"), null);
    }

    [Callable]
    public void Close() => WQUIManager.CloseDialog(Owner);

    /// <summary>Pays for all that is missing. The crates are full then, whatever comes between the player and the reward.</summary>
    [Callable]
    public void OrderBuyThroughCallback() =>
        GemPurchase.Offer(_buyThroughCost, "merchant", "wholesaler_buythrough", "WholesalerBuyThrough", () => this != null && Open.Count > 0, () =>
        {
            var merchant = _merchantId == "WholeSaler_01" ? "SharpEyeSam" : "Merchants";
            foreach (var crate in Open)
            {
                crate.state = "complete";
                Count("salesAt" + merchant, 1);
                Count("soldAt" + merchant, crate.amount);
                Count("soldAt" + merchant + crate.itemId, crate.amount);
                WQGameNotifications.RaiseMarketSell(crate.itemId, crate.amount, _merchantId);
            }
            WQGameManager.RequestSaveUserBlob();
            Close();
            Complete?.Invoke();

            static void Count(string flag, int amount) => InventoryHelper.Flags?.Add(flag, amount, "Achievements");
        });

    [Callable]
    public void OrderExtendedCallback() =>
        GemPurchase.Offer(_extendCost, "merchant", "wholesaler_extend", "WholesalerExtend", () => this != null && _extendDuration > 0, () =>
        {
            _merchantTimestamp += _extendDuration;
            (_extendCost, _extendDuration) = (0, 0);
            ExtendedGroup.Show(true);
            ShowState();
            Extend?.Invoke();
        });

    [Callable]
    public void OrderSkippedCallback() => Farewell.Ask("ui_NotToday", Farewell.ReadyFor(Open), () =>
    {
        if (this == null)
            return;
        Close();
        Skip?.Invoke();
    });

    [Callable]
    public static void OpenAboutDialog() => WQUIManager.Instance?.OpenCustomDialog<WholesalerInfoDialog>();

    private MerchantOfferCell AddOfferCell(ProtoMerchantOffer crate)
    {
        var cell = UIHelper.AddChild(ItemGrid, MerchantOfferCellPrefab.Owner).Get<MerchantOfferCell>()!;
        cell.MerchantId = _merchantId;
        cell.Setup(crate, isDismiss: false);
        cell.Sold += OfferCellSoldCallback;
        return cell;
    }

    private void OfferCellSoldCallback(MerchantOfferCell cell)
    {
        var crate = cell.data!;
        crate.state = "complete";
        Merchants.UpdateOfferData(_merchantId, crate.index, crate);
        cell.Setup(crate, isDismiss: false);
        Load(cell, LoadSeconds);
        ShowState();
        if (Open.Count > 0)
        {
            OnDragonMerchantOrderComplete?.Invoke(this);
            return;
        }
        Close();
        OnDragonMerchantAllOrdersComplete?.Invoke(this);
        Complete?.Invoke();
    }

    /// <summary>Moves a full crate onto the wagon.</summary>
    private void Load(MerchantOfferCell cell, float seconds)
    {
        var place = loaded++;
        var crate = cell.Owner;
        crate.SetParent(wagon);
        var (column, row) = (place % CratesInRow, place / CratesInRow);
        var spot = new Vector3((column - (CratesInRow - 1) / 2f) * LoadedWidth, row * LoadedHeight, place * -0.1f);
        Tween.Position(crate, spot, seconds).With(Ease.InOutSine);
        Tween.Scale(crate, new Vector3(LoadedSize, LoadedSize, 1f), seconds);
    }

    private void ShowState()
    {
        var open = Open;
        var hasBegun = open.Count < _offers.Count;
        SkipButton.Show(!hasBegun);
        ExtendButton.Show(hasBegun && _extendCost >= 1 && _extendDuration > 0);
        var isShort = open.GroupBy(static crate => crate.itemId).Any(static good => good.Sum(static crate => crate.amount) > InventoryHelper.CountOf(good.Key));
        BuyThroughButton.Show(isShort);
        LeftLabel.Write(VLoc.T2("Dialogs", isShort ? "Wholesaler_GemsPay" : "Wholesaler_CratesLeft", "count", open.Count));
        var sum = open.Sum(static crate => ItemManager.Instance?.GetItemCost(crate.itemId, crate.amount) ?? 0);
        var most = TuningManager.EvaluateTuningValue(TuningManager.GetProtoTuning("WholesalerBuyThroughMaxKeys")?.expressionValue);
        _buyThroughCost = Math.Min(sum - (int)MathF.Round(Discount * sum), most);
        BuyThroughCostLabel.Write($"{_buyThroughCost}");
    }
}
