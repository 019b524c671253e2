namespace Shopvane;

/// <summary>A card that is bought for a month, and brings a gift on each of its days.</summary>
public static class MonthCard
{
    /// <summary>The id of the card's gift package, and that of the same package at another pay point.</summary>
    public const int Gift = 6, SameGift = 7;

    private const string TakenToday = "MonthCardShareDay";

    /// <summary>Tells the statistics that the card was opened by its button.</summary>
    private const int OpenedByButton = 49;

    /// <summary>Whether today's gift can be taken.</summary>
    public static bool IsGiftWaiting =>
        GameCenter.Instance is { statuss: > 0, isMonthCardBuyed: true, isTodayGiftCanRecieve: true }
        && !OnceADay.IsTaken(TakenToday)
        && PaymentSDK.IsNetworkOpen();

    public static void NoteGift() => OnceADay.Take(TakenToday);

    public static void Open() => IAPManager_New.OpenGiftDialog(Gift, OpenedByButton);
}
