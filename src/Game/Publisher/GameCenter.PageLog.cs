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

    /// <summary>Tells the publisher that the player has won or paid something.</summary>
    public static void SendConsumeTypeLog(int id, int coins, int diamonds, int page, int distance)
    {
        if (GoogleSymble.isGoogle)
            Overseas?.sendLog(
                ConsumeLog, ("ConsumeHeroId", "1_0"), ("ConsumeCardNum", coins > diamonds ? 1 : 0), ("ConsumeItemId", 0),
                ("ConsumeDistance", WQLevelManager.CurLevel), ("ConsumeDiamondNum", Math.Max(coins, diamonds)), ("ConsumePath", distance),
                ("ConsumeMaxLevel", WQLevelManager.CurLevel));
        else
            Sdk?.sendLogT(
                ConsumeLog, ("ConsumeItemId", id), ("ConsumeDistance", distance), ("ConsumeCardNum", coins), ("ConsumeDiamondNum", diamonds),
                ("ConsumeHeroId", $"{SuperMarketMgr.Instance.curPriseLevel}"), ("ConsumePath", page));
    }

    /// <summary>Tells the publisher that the player has paid money.</summary>
    public static void SendChargeTypeLog(float money, int chargeID, int page)
    {
        var level = WQLevelManager.CurLevel;
        if (GoogleSymble.isGoogle)
            Overseas?.sendLog(
                ChargeLog, ("ChargeId", chargeID), ("ChargeHeroId", "1_-1"), ("ChargeMoney", money), ("ChargeLevel", level), ("ChargePath", page),
                ("ChargeMaxLevel", level));
        else
            Sdk?.sendLogT(ChargeLog, ("ChargeMoney", money), ("ChargeId", chargeID), ("ChargeLevel", level), ("ChargePath", page));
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
        SendRoundLog(
            1, purse?.GetCount("coin") ?? 0, purse?.GetCount("key") ?? 0, MarketOfflineManager.AllCoin, MarketOfflineManager.AllCash,
            market.curPriseLevel + 1000 * (int)market.mMarketLevel);
    }

    /// <summary>Abroad the publisher counts in rounds: their fields carry what there is to tell of this game.</summary>
    /// <param name="result">-100 begins a round, 1 ends it.</param>
    private static void SendRoundLog(int result, int revivals, int distance, int score, int seconds, int coins) =>
        Overseas?.sendLog(
            StateLog, ("DeathScore", score), ("DeathDistance", distance), ("DeathRoadName", WQLevelManager.CurLevel), ("DeathRevieveCount", revivals),
            ("DeathCoinCollection", coins), ("DeathGameTime", seconds), ("DeathResult", result));
}
