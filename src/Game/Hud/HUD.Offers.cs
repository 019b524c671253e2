namespace Shopvane;

public partial class HUD
{
    private const int FirstGift = 1;
    private const int LaterGift = 3;

    /// <summary>The number by which the statistics know that a gift package opened by itself.</summary>
    private const int OpenedByItself = 47;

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

    private static void PrepareOffers() => WQEngineNotifications.OpenGameCenterDialog += OnPrizeWheel;

    private static void EndOffers() => WQEngineNotifications.OpenGameCenterDialog -= OnPrizeWheel;

    private static void Show(SceneObject? part, bool shown) => part.ShowInGrid(shown);
}
