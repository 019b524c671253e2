namespace Shopvane;

/// <summary>Offers for pocket money, except for beginners. Each lasts for six hours, or longer until the player can afford it. Then comes a pause.</summary>
public partial class MarketHud
{
    private const int LevelOfOffers = 5;

    /// <summary>How likely an offer is to open by itself on a day, in percent. On other days it waits in Mr Finch's shop.</summary>
    private const int OfferOdds = 30;

    /// <summary>The day on which an offer last opened by itself.</summary>
    private const string OfferDay = "limit_gift_day";

    private static bool CanPayOffer =>
        MarketGiftManager.GetMarketGiftConf((int)GameCenter.CurLimit) is not { } gift || PocketMoney.CanPay(gift.payId);

    /// <summary>Whether there is an offer at the moment.</summary>
    public static bool canOpen() =>
        !GameCenter.isClear && SuperMarketMgr.Instance.curPriseLevel >= LevelOfOffers && WQTime.CurrentUnix() < SuperMarketMgr.Instance.LimitEndTime;

    public static void OpenGiftLimit()
    {
        var type = GameCenter.CurLimit;
        if (canOpen() && MarketGiftManager.GetMarketGiftConf((int)type) is { } gift)
            WQUIManager.Instance?.OpenCustomDialog<GiftTimeLimit>()?.Setup(type, gift);
    }

    /// <summary>Opens the offer on some days, if the player can afford it.</summary>
    private static void OpenGiftByChance()
    {
        if (!canOpen() || !CanPayOffer || !IAPManager_New.OffersByChance || !OnceADay.Take(OfferDay) || Rng.Range(0, 100) >= OfferOdds)
            return;
        OfferOfDay.Note();
        OpenGiftLimit();
    }

    private static void libaoRefresh()
    {
        var (model, now) = (SuperMarketMgr.Instance, WQTime.CurrentUnix());
        // After the clock was set back, offers and pauses must not last longer than usual.
        model.LimitEndTime = WQTime.EndOfWait(model.LimitEndTime, MarketConst.LimitDuration);
        model.LimitStartTime = WQTime.EndOfWait(model.LimitStartTime, MarketConst.LimitCd);
        if (model.LimitEndTime > 0 && now >= model.LimitEndTime && !CanPayOffer)
            model.LimitEndTime = now + MarketConst.LimitDuration;
        if (model.LimitEndTime > 0 && now >= model.LimitEndTime)
            MarketNotifications.RaiseLimitChange(GameCenter.CurLimit);
        else if (model.LimitStartTime > 0 && now >= model.LimitStartTime)
        {
            (model.LimitStartTime, model.LimitEndTime) = (0, now + MarketConst.LimitDuration);
            WQGameManager.RequestSaveUserBlob();
        }
    }

    private static void LimitBuyedCallback(LimitType type)
    {
        GameCenter.NoteBought(type);
        // The next offer may have taken its place by the time the payment is through.
        if (type == GameCenter.CurLimit)
            MarketNotifications.RaiseLimitChange(type);
    }

    private static void LimitChangeCallback(LimitType type)
    {
        GameCenter.CurLimit = GameCenter.GetNextLimit(type);
        (SuperMarketMgr.Instance.LimitEndTime, SuperMarketMgr.Instance.LimitStartTime) = (0, WQTime.CurrentUnix() + MarketConst.LimitCd);
        WQGameManager.RequestSaveUserBlob();
    }
}
