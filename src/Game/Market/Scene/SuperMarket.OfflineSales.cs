namespace Shopvane;

/// <summary>The market goes on selling while the player is away.</summary>
public partial class SuperMarket
{
    private const int SaleChance = 60;

    /// <summary>Sells goods for the time since the player left, which is counted only once.</summary>
    public void HandleOfflineSold(OfflineType type)
    {
        var (model, manager) = (SuperMarketMgr.Instance, MarketOfflineManager.Instance);
        var left = type == OfflineType.HOME ? model.mPauseTime : model.mOfflineTime;
        if (left <= 0 || manager == null)
            return;
        var away = WQTime.CurrentUnix() - left;
        QxLog.Info($"离线时间{type}：{away}");
        // After a return from the background, the next start must not count the same time again.
        model.mPauseTime = model.mOfflineTime = 0;
        var slices = (away - manager.offlineTimeMin) / manager.sellDuration;
        for (var end = left + manager.offlineTimeMin; slices > 0; slices--)
        {
            end += manager.sellDuration;
            if (!OfflineSellByTime(hasRobot: end <= model.RobotEndTime))
                break;
        }
        foreach (var shelf in shelfList)
            shelf.RefreshGoodsNum();
    }

    /// <summary>Sells one piece, or nothing if no customer came. False when there is nothing left to sell.</summary>
    /// <param name="hasRobot">Whether the robot was still rented at that time.</param>
    public bool OfflineSellByTime(bool hasRobot)
    {
        if (Rng.Range(0, 100) >= SaleChance)
            return true;
        var stocked = shelfList.FindAll(shelf => shelf is { cur_GoodsConf: not null, cur_GoodsOffer.remainNum: > 0 });
        if (stocked.Count == 0)
            return hasRobot && OfflineSellFromStorehouse();
        if (Weighted.Pick(stocked, static shelf => shelf.cur_GoodsConf!.categoryRate) is not { } sold)
            return true;
        sold.cur_GoodsOffer!.remainNum--;
        Count(sold.cur_GoodsConf!);
        if (sold.cur_GoodsOffer.remainNum == 0)
            sold.SoldOut();
        return true;
    }

    /// <summary>The rented robot sells what the storehouse holds once the shelves are empty.</summary>
    private bool OfflineSellFromStorehouse()
    {
        var goods = shelfList.Select(shelf => shelf.GetGoodsHaveStorage()).FirstOrDefault(found => found != null);
        if (goods == null || StoreHouseManager.removeFromStorage(goods, 1) == 0)
            return false;
        Count(goods);
        return true;
    }

    private static void Count(MarketGoodConf goods)
    {
        MarketDataManager.Instance!.offline_prise += goods.rewardPrise;
        MarketDataManager.Instance.offline_coins += goods.restockPrice;
        WQEngineNotifications.RaiseDeed(DeedKind.GoodsSold, which: goods.id);
        WQEngineNotifications.RaiseDeed(DeedKind.CustomerServed);
    }
}
