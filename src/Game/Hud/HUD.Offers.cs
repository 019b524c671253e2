namespace Shopvane;

public partial class HUD
{
    private const int FirstGift = 1;
    private const int LaterGift = 3;

    /// <summary>From where a gift package was opened, for the statistics.</summary>
    private const int OpenedByItself = 47;

    private bool isOffering;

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

    private static void PrepareOffers() => WQEngineNotifications.OpenGameCenterDialog += OnPrizeWheel;

    private static void EndOffers() => WQEngineNotifications.OpenGameCenterDialog -= OnPrizeWheel;

    private static void Show(SceneObject? part, bool shown) => part.ShowInGrid(shown);
}
