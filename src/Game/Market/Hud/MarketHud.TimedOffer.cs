namespace Shopvane;

/// <summary>
/// Offers for pocket money: one stands for six hours, and on until the player could pay for it; then there is none for two, and then the
/// next. Beginners see none.
/// </summary>
public partial class MarketHud
{
    private const int OfferSeconds = MarketConst.LimitDuration, PauseSeconds = 7200;
    public const int LevelOfOffers = 5;

    /// <summary>Of a hundred days. On the others it waits in Mr Finch's shop.</summary>
    private const int OfferOdds = 30;

    /// <summary>The day on which an offer last opened by itself.</summary>
    private const string OfferDay = "limit_gift_day";

    /// <summary>The day on which the calendar of gifts last opened by itself.</summary>
    private const string CalendarDay = "calendar_day";

    /// <summary>An offer stands.</summary>
    public static bool canOpen() =>
        !GameCenter.isClear && SuperMarketMgr.Instance.curPriseLevel >= LevelOfOffers && WQTime.CurrentUnix() < SuperMarketMgr.Instance.LimitEndTime;

    public static void OpenGiftLimit()
    {
        var type = GameCenter.CurLimit;
        if (canOpen() && MarketGiftManager.GetMarketGiftConf((int)type) is { } gift)
            WQUIManager.Instance?.OpenCustomDialog<GiftTimeLimit>()?.Setup(type, gift);
    }

    private static bool IsPlayerBusy => !MarketGuideManager.IsQuestCompleted(LastLesson) || !Attention.IsFree;

    /// <summary>At the start, when nothing else wants to be read: the gift for coming again, and then the offer, if the player could pay it.</summary>
    private static IEnumerator AutoGift()
    {
        do
            yield return Wait.Seconds(1f);
        while (IsPlayerBusy);
        if (!isGreeted.Value && SignInRecord.LastTime != null && HUD.Instance.Alive() is { IsGiftWaiting: true } && OnceADay.Take(CalendarDay))
            HUD.signIn();
        do
            yield return Wait.Seconds(Attention.SecondsBeforeOffers);
        while (IsPlayerBusy);
        if (!canOpen() || !CanPayOffer || !IAPManager_New.OffersByChance || !Shopvane.OfferOfDay.IsDue)
            yield break;
        if (!OnceADay.Take(OfferDay) || Rng.Range(0, 100) >= OfferOdds)
            yield break;
        OfferOfDay.Note();
        OpenGiftLimit();
    }

    private static bool CanPayOffer =>
        MarketGiftManager.GetMarketGiftConf((int)GameCenter.CurLimit) is not { } gift || PocketMoney.CanPay(gift.payId);

    private static void libaoRefresh()
    {
        var (model, now) = (SuperMarketMgr.Instance, WQTime.CurrentUnix());
        // After the clock was set back nothing lasts longer than it may.
        model.LimitEndTime = WQTime.EndOfWait(model.LimitEndTime, OfferSeconds);
        model.LimitStartTime = WQTime.EndOfWait(model.LimitStartTime, PauseSeconds);
        if (model.LimitEndTime > 0 && now >= model.LimitEndTime && !CanPayOffer)
            model.LimitEndTime = now + OfferSeconds;
        if (model.LimitEndTime > 0 && now >= model.LimitEndTime)
            MarketNotifications.RaiseLimitChange(GameCenter.CurLimit);
        else if (model.LimitStartTime > 0 && now >= model.LimitStartTime)
        {
            (model.LimitStartTime, model.LimitEndTime) = (0, now + OfferSeconds);
            WQGameManager.RequestSaveUserBlob();
        }
    }

    private static void LimitBuyedCallback(LimitType type)
    {
        GameCenter.NoteBought(type);
        // The money may come when the next one stands there.
        if (type == GameCenter.CurLimit)
            MarketNotifications.RaiseLimitChange(type);
    }

    private static void LimitChangeCallback(LimitType type)
    {
        GameCenter.CurLimit = GameCenter.GetNextLimit(type);
        (SuperMarketMgr.Instance.LimitEndTime, SuperMarketMgr.Instance.LimitStartTime) = (0, WQTime.CurrentUnix() + PauseSeconds);
        WQGameManager.RequestSaveUserBlob();
    }
}
