using System.Globalization;

namespace Shopvane;

public partial class HUD
{
    /// <summary>The preference that keeps the last day on which an offer came by itself.</summary>
    public const string OfferDay = "FirstLoginData_Day";

    private const int RedPacketSeconds = 60;
    private const string RedPacketReady = "redPacketReady";
    private const int MaterialsPerPeriod = 12;
    internal const int MonthCardGift = 6;
    internal const string MonthCardDay = "MonthCardShareDay";
    private const int FirstGift = 1;
    private const int LaterGift = 3;

    /// <summary>From where a gift package was opened, for the statistics.</summary>
    private const int OpenedByItself = 47, OpenedByButton = 49;

    /// <summary>Nobody is greeted with an offer.</summary>
    internal const float SecondsBeforeOffers = 60f;

    /// <summary>How many materials the shop still sells in this period; its parent is the badge.</summary>
    public Label? ShopLabTips;

    private int hongBaoTime = RedPacketSeconds;
    private bool isOffering;

    /// <summary>No offer has come by itself today.</summary>
    public static bool IsNewDay => !TryReadDate(Prefs.GetString(OfferDay), out var last) || last.Date < Clock.LocalNow.Date;

    /// <summary>The red packet can be opened.</summary>
    public bool IsRedPacketReady => hongBaoTime <= 0;

    public string RedPacketWait => hongBaoTime > 0 ? LocaleFormatter.formatDuration(hongBaoTime, true)[2..] : "";

    /// <summary>Today's gift of a bought card waits.</summary>
    public static bool IsMonthCardGiftWaiting =>
        GameCenter.Instance is { statuss: > 0, isMonthCardBuyed: true, isTodayGiftCanRecieve: true } && !OnceADay.IsTaken(MonthCardDay) && PaymentSDK.IsNetworkOpen();

    [Callable]
    public void OnHongBaoClick()
    {
        if (!IsRedPacketReady)
            return;
        hongBaoTime = RedPacketSeconds;
        InventoryHelper.SetFlag(RedPacketReady, 0);
        BezierHongBao.OpenHongBaoDialog();
    }

    [Callable]
    public void UpdateHongBaoTime()
    {
        hongBaoTime = Math.Max(0, hongBaoTime - 1);
        if (IsRedPacketReady && InventoryHelper.GetFlag(RedPacketReady) == 0)
            InventoryHelper.SetFlag(RedPacketReady, 1);
    }

    public void UpdateShopLabTips(int count)
    {
        if (ShopLabTips == null)
            return;
        var left = MaterialsPerPeriod - count;
        ShopLabTips.Owner.Parent!.Active = left > 0;
        ShopLabTips.Text = left.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The shop calls it when new materials are due.</summary>
    [Callable]
    public static void UpdateShopTipsTime() => IAPManager_New.SetMaterialBuyedCount(0);

    [Callable]
    public static void OnMonthCard() => _ = IAPManager_New.OpenGiftDialog(MonthCardGift, OpenedByButton) ?? OpensLater.Tell("GiftPack", "gift-pack-2");

    [Callable]
    public static void OnPrizeWheel() => WQUIManager.Instance?.OpenCustomDialog<GameCenterUI>();

    /// <summary>The offer of the day: the month card's gift, or else one package on each new day.</summary>
    [Callable]
    public static WQDialog? openAutoDialog()
    {
        if (GameCenter.isClear)
            return null;
        if (IsMonthCardGiftWaiting && !FTUEManager.IsFTUEActive())
            return IAPManager_New.OpenGiftDialog(MonthCardGift, OpenedByItself);
        return IAPManager_New.OpenGiftDialog(GiftPackageDialog_Small.IsSoldOut(FirstGift) ? LaterGift : FirstGift, OpenedByItself, odds: true);
    }

    /// <summary>An offer has opened by itself: one a day is enough, here and in the market.</summary>
    public static void NoteOfferOfDay()
    {
        if (IsNewDay)
            Prefs.SetString(OfferDay, Clock.LocalNow.Date.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Once the player has arrived, and nothing else wants to be read.</summary>
    private IEnumerator OfferOfDay()
    {
        isOffering = true;
        try
        {
            do
                yield return Wait.Seconds(SecondsBeforeOffers);
            while (!Attention.IsFree);
            openAutoDialog();
        }
        finally
        {
            isOffering = false;
        }
    }

    private void PrepareOffers()
    {
        if (StorePanel.getStoreMaterialtime() + StorePanel.refreshGapTIme <= WQTime.CurrentUnix())
            IAPManager_New.SetMaterialBuyedCount(0);
        UpdateShopLabTips(IAPManager_New.GetMaterialBuyedCount());
        IAPManager_New.MaterialCountChangedCall += UpdateShopLabTips;
        // One that was ready does not ripen anew.
        if (InventoryHelper.GetFlag(RedPacketReady) > 0)
            hongBaoTime = 0;
        InvokeRepeating(nameof(UpdateHongBaoTime), 0f, 1f);
        WQEngineNotifications.OpenGameCenterDialog += OnPrizeWheel;
    }

    private void EndOffers()
    {
        IAPManager_New.MaterialCountChangedCall -= UpdateShopLabTips;
        WQEngineNotifications.OpenGameCenterDialog -= OnPrizeWheel;
    }

    private static void Show(SceneObject? part, bool shown) => part.ShowInGrid(shown);

    private static bool TryReadDate(string text, out DateTime date) => DateTime.TryParse(text, CultureInfo.InvariantCulture, out date);
}
