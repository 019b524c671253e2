namespace Shopvane;

public partial class QuestHooks
{
    private void ListenToTrade()
    {
        WQGameNotifications.MarketBuyComplete += OnMarketBuyComplete;
        WQGameNotifications.MarketSell += OnMarketSell;
        MerchantOfferCell.OnMerchantItemSold += OnMerchantItemSold;
        WQGameNotifications.MarketOpen += OnMarketOpen;
        WQGameNotifications.TrollMerchantOrderComplete += OnTrollMerchantOrderComplete;
        WQGameNotifications.TradingBuyItem += OnTradingBuyItem;
        WQGameNotifications.TradingSellItem += OnTradingSellItem;
    }

    private void LeaveTrade()
    {
        WQGameNotifications.MarketBuyComplete -= OnMarketBuyComplete;
        WQGameNotifications.MarketSell -= OnMarketSell;
        MerchantOfferCell.OnMerchantItemSold -= OnMerchantItemSold;
        WQGameNotifications.MarketOpen -= OnMarketOpen;
        WQGameNotifications.TrollMerchantOrderComplete -= OnTrollMerchantOrderComplete;
        WQGameNotifications.TradingBuyItem -= OnTradingBuyItem;
        WQGameNotifications.TradingSellItem -= OnTradingSellItem;
    }

    private void OnMarketBuyComplete(string itemId, IProtoMarketItem buyableItem, string category, bool isGranted)
    {
        foreach (var task in _questManager!.GetTasksByNotificationType(QuestTaskType.MarketBuy))
            if (BoughtFor(task, itemId, buyableItem) is > 0 and var amount)
                _questManager.AddProgress(task, amount);
    }

    /// <summary>What a purchase adds to a task.</summary>
    private static int BoughtFor(ProtoQuestTask task, string itemId, IProtoMarketItem? item)
    {
        switch (task.subtype)
        {
            case "spend":
                return string.IsNullOrEmpty(task.param) ? 0 : item?.purchaseCosts?.FirstOrDefault(cost => cost.Key == task.param).Value ?? 0;
            case "quest":
                return !string.IsNullOrEmpty(task.param) && task.param == itemId ? task.amount : 0;
            case "list":
                return task.param?.Split(',').Any(entry => entry.IsOpenOrHolds(itemId)) == true ? 1 : 0;
            case "type":
                return item != null && WQClassHelper.IsOfTypeRepresentedByString(item, task.param ?? "") ? 1 : 0;
            default:
                return task.param.IsOpenOrHolds(itemId) ? 1 : 0;
        }
    }

    private void OnMarketSell(string itemId, int amount, string merchantId)
    {
        Count(QuestTaskType.MarketSell, Fits, amount);
        Count(QuestTaskType.MarketSellOffers, Fits);

        bool Fits(ProtoQuestTask task) => task.param.IsOpenOrHolds(itemId) && task.param2.IsOpenOrHolds(merchantId);
    }

    /// <summary>Counts sales for which the merchant pays a bonus, for tasks that ask for these.</summary>
    private void OnMerchantItemSold(ProtoMerchantOffer offer, string merchantName, string itemId, string itemRequirement)
    {
        if (offer.bonus != 0 || offer.xpBonus != 0)
            Count(QuestTaskType.MarketSell, Fits, offer.amount);

        bool Fits(ProtoQuestTask task) =>
            task.param.IsOpenOrHolds("bonus") && !string.IsNullOrEmpty(task.param) && task.param2.IsOpenOrHolds(merchantName);
    }

    private void OnMarketOpen(string categoryId, int categoryItemCount) =>
        Count(QuestTaskType.MarketOpen, task => string.Equals(task.param, categoryId, StringComparison.OrdinalIgnoreCase));

    private void OnTrollMerchantOrderComplete(string merchantId, ProtoTrollMerchantOrder order)
    {
        var reward = order.reward?.Keys.FirstOrDefault();
        Count(QuestTaskType.TrollMerchant, task => task.subtype switch
        {
            null or "" => true,
            "feedTroll" => task.param.IsOpenOr(merchantId),
            "feedTrollToGet" => task.param.IsOpenOr(merchantId) && task.param2.IsOpenOr(reward),
            _ => false,
        });
    }

    private void OnTradingBuyItem(string tab, string itemId) => Count(QuestTaskType.TradingBuy, task => task.param.IsOpenOrHolds(itemId));

    private void OnTradingSellItem(string itemId, int amount) => Count(QuestTaskType.TradingSell, task => task.param.IsOpenOrHolds(itemId));
}
