namespace Shopvane;

/// <summary>When the player leaves, it notes when goods will have come and shelves will be ready. No desktop reminds of it yet: the notes go to the log.</summary>
public sealed class MarketNotifyManager : Component
{
    public override void OnApplicationPause(bool paused)
    {
        if (paused)
            PushNotifyMsg();
    }

    public static void PushNotifyMsg()
    {
        foreach (var stock in StoreHouseManager.StoreHouseStockList)
            Push("Notify_StockTitle", GameText.Of("Notify_Stock", stock.GetGoods()?.NameForCureentLanguage()), (long)stock.StockEndLeftSec);
        foreach (var shelf in SuperMarketMgr.Instance.shelfDatas)
            Push("Notify_ShelfUpgradeTitle", GameText.Of("Notify_ShelfUpgrade"), shelf.upgradeEndTime - WQTime.CurrentUnix());
    }

    private static void Push(string title, string message, long seconds)
    {
        if (seconds >= 1)
            Log.Info($"In {seconds} s: {GameText.Of(title)} {message}");
    }
}
