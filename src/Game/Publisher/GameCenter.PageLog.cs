namespace Shopvane;

public partial class GameCenter
{
    private const int StateLog = 1;
    private const int ConsumeLog = 2;
    private const int ChargeLog = 3;
    private const int PageLog = 8;

    /// <summary>Tells the publisher what players do.</summary>
    public static void SendPageTypeLog(int type, string from, string to, string remark)
    {
        if (GoogleSymble.isGoogle)
            Overseas?.sendLog(PageLog, ("PageType", 1), ("PageFrom", from), ("PageTo", to), ("PageRemark", remark));
        else
            Sdk?.sendLogT(PageLog, ("PageType", type), ("PageFrom", from), ("PageTo", to), ("PageRemark", remark));
    }

    /// <summary>Something was won or bought.</summary>
    public static void SendConsumeTypeLog(int id, int coins, int diamonds, int page, int distance)
    {
        if (GoogleSymble.isGoogle)
            Overseas?.sendLog(ConsumeLog, ("Amount", Math.Max(coins, diamonds)), ("IsCoins", coins > diamonds ? 1 : 0), ("Distance", distance));
        else
            Sdk?.sendLogT(
                ConsumeLog, ("ConsumeItemId", id), ("ConsumeDistance", distance), ("ConsumeCardNum", coins), ("ConsumeDiamondNum", diamonds),
                ("ConsumeHeroId", $"{SuperMarketMgr.Instance.curPriseLevel}"), ("ConsumePath", page));
    }

    /// <summary>Money was paid.</summary>
    public static void SendChargeTypeLog(float money, int chargeID, int page)
    {
        if (!GoogleSymble.isGoogle)
            Sdk?.sendLogT(ChargeLog, ("ChargeMoney", money), ("ChargeId", chargeID), ("ChargeLevel", WQLevelManager.CurLevel), ("ChargePath", page));
    }

    /// <summary>Tells the publisher how far the player is.</summary>
    public static void SendDeathTypeLog()
    {
        if (!GoogleSymble.isGoogle)
        {
            Sdk?.sendLogT(StateLog);
            return;
        }
        var (market, purse) = (SuperMarketMgr.Instance, InventoryHelper.Currency);
        Overseas?.sendLog(
            StateLog, ("Coins", purse?.GetCount("coin") ?? 0), ("Keys", purse?.GetCount("key") ?? 0), ("OfflineCoins", MarketOfflineManager.AllCoin),
            ("OfflineCash", MarketOfflineManager.AllCash), ("Level", market.curPriseLevel + 1000 * (int)market.mMarketLevel));
    }
}
