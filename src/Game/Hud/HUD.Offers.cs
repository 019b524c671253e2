using System.Globalization;

namespace Shopvane;

public partial class HUD
{
    private const int MaterialsPerPeriod = 12;
    private const int FirstGift = 1;
    private const int LaterGift = 3;

    /// <summary>From where a gift package was opened, for the statistics.</summary>
    private const int OpenedByItself = 47;

    /// <summary>How many materials the shop still sells in this period; its parent is the badge.</summary>
    public Label? ShopLabTips;

    private bool isOffering;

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
    public static void OnPrizeWheel() => WQUIManager.Instance?.OpenCustomDialog<GameCenterUI>();

    /// <summary>The offer of the day: the month card's gift, or else one package on each new day.</summary>
    [Callable]
    public static WQDialog? openAutoDialog()
    {
        if (GameCenter.isClear)
            return null;
        if (MonthCard.IsGiftWaiting && !Lessons.IsFTUEActive())
            return IAPManager_New.OpenGiftDialog(MonthCard.Gift, OpenedByItself);
        return IAPManager_New.OpenGiftDialog(GiftPackageDialog_Small.IsSoldOut(FirstGift) ? LaterGift : FirstGift, OpenedByItself, odds: true);
    }

    /// <summary>Once the player has arrived, and nothing else wants to be read.</summary>
    private IEnumerator MakeOffer()
    {
        isOffering = true;
        try
        {
            do
                yield return Wait.Seconds(Attention.SecondsBeforeOffers);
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
        WQEngineNotifications.OpenGameCenterDialog += OnPrizeWheel;
    }

    private void EndOffers()
    {
        IAPManager_New.MaterialCountChangedCall -= UpdateShopLabTips;
        WQEngineNotifications.OpenGameCenterDialog -= OnPrizeWheel;
    }

    private static void Show(SceneObject? part, bool shown) => part.ShowInGrid(shown);
}
