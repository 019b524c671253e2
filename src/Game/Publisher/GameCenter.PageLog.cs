namespace Shopvane;

public partial class GameCenter
{
    private const int StateLog = 1;
    private const int PageLog = 8;

    /// <summary>Tells the publisher what players do.</summary>
    public static void SendPageTypeLog(int type, string from, string to, string remark)
    {
        if (GoogleSymble.isGoogle)
            Overseas?.sendLog(PageLog, ("PageType", 1), ("PageFrom", from), ("PageTo", to), ("PageRemark", remark));
        else
            Sdk?.sendLogT(PageLog, ("PageType", type), ("PageFrom", from), ("PageTo", to), ("PageRemark", remark));
    }

    /// <summary>Tells the publisher how far the player is.</summary>
    public static void SendDeathTypeLog()
    {
        if (!GoogleSymble.isGoogle)
        {
            Sdk?.sendLogT(StateLog);
            return;
        }
        var (market, purse, away) = (SuperMarketMgr.Instance, InventoryHelper.Currency, MarketOfflineManager.Instance);
        Overseas?.sendLog(
            StateLog, ("Coins", purse?.GetCount("coin") ?? 0), ("Keys", purse?.GetCount("key") ?? 0), ("OfflineCoins", away?.AllCoin ?? 0),
            ("OfflineCash", away?.AllCash ?? 0), ("Level", market.curPriseLevel + 1000 * (int)market.mMarketLevel));
    }
}
