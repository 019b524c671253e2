namespace Shopvane;

public partial class HUD
{
    private const int FirstGift = 1;
    private const int LaterGift = 3;

    /// <summary>The number by which the statistics know that a gift package opened by itself.</summary>
    private const int OpenedByItself = 47;

    private bool isOffering;

    [Callable]
    public static void OnPrizeWheel() => WQUIManager.Instance?.OpenCustomDialog<GameCenterUI>();

    /// <summary>Opens the offer of the day: the month card's gift, or else a gift package.</summary>
    [Callable]
    public static WQDialog? openAutoDialog()
    {
        if (GameCenter.isClear)
            return null;
        if (MonthCard.IsGiftWaiting && !Lessons.IsFTUEActive())
            return IAPManager_New.OpenGiftDialog(MonthCard.Gift, OpenedByItself);
        return IAPManager_New.OpenGiftDialog(GiftPackageDialog_Small.IsSoldOut(FirstGift) ? LaterGift : FirstGift, OpenedByItself, odds: true);
    }

    /// <summary>Makes the offer of the day, once the player has arrived and nothing else wants to be read.</summary>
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
