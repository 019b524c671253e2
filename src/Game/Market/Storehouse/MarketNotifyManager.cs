namespace Shopvane;

/// <summary>Reminds players who are away that ordered goods have come or a shelf's upgrade is done. The reminders are set when the player leaves.</summary>
public sealed class MarketNotifyManager : Component
{
    private readonly List<string> asked = [];

    public override void Awake() => NotificationManager.Leaving += PushNotifyMsg;

    public override void OnDestroy() => NotificationManager.Leaving -= PushNotifyMsg;

    private void PushNotifyMsg(NotificationManager reminders)
    {
        foreach (var id in asked)
            reminders.RemoveLocalNotification(NotificationSubtype.Others, id);
        asked.Clear();
        foreach (var (i, stock) in StoreHouseManager.StoreHouseStockList.Index())
            Push($"market_order_{i}", GameText.Of("Notify_Stock", stock.GetGoods()?.NameForCureentLanguage()), stock.StockEndDateTime);
        foreach (var shelf in SuperMarketMgr.Instance.shelfDatas)
            Push($"market_shelf_{shelf.id}", GameText.Of("Notify_ShelfUpgrade"), shelf.upgradeEndTime);

        void Push(string id, string message, long time)
        {
            if (time <= WQTime.CurrentUnix())
                return;
            reminders.AddLocalNotification(NotificationSubtype.Others, 1, id, message, time, NotificationAggregation.None, "");
            asked.Add(id);
        }
    }
}
