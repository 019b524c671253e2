using QXGame;

namespace Shopvane;

/// <summary>Settles what customers owe when the player leaves the market.</summary>
public partial class SuperMarket
{
    /// <summary>Gives the player what customers have paid, and what they still owe. The goods of a star go back to the storehouse.</summary>
    /// <param name="neadCallback">
    /// False when the game ends: the HUD isn't told then. What lies at the till waits there until the player is back to hear of it.
    /// </param>
    public static void SettleAccounts(bool neadCallback)
    {
        var model = SuperMarketMgr.Instance;
        int praise = 0, energy = 0, coins = 0;
        var settled = model.soldUnitDatas.FindAll(unit => neadCallback || !unit.isAtTill);
        foreach (var unit in settled)
            if (unit.IsOnlyCarried)
                MarketStarNpcManager.FallbackStarBuy(unit);
            else
            {
                var worth = MarketShelf.WorthOf(unit);
                praise += worth.Praise;
                coins += unit.isCoinPaid ? 0 : worth.Coins;
                energy += worth.Energy;
            }
        settled.ForEach(static unit => SuperMarketMgr.RemoveOneFromSoldQueue(unit));
        if (!neadCallback)
            QxLog.Info($"退出游戏结算 好评 : {praise}");
        if (CanAddEnergy())
            SuperMarketMgr.AddEnergy(energy, neadCallback);
        if (coins > 0)
            InventoryHelper.AddItem("currency", "coin", coins, "SaleGoods");
        SuperMarketMgr.AddIncome(coins);
        SuperMarketMgr.AddPrise(praise, neadCallback);
        SendMarketPriseToServer();
    }

    /// <summary>Reports the praise to the ranking.</summary>
    public static void SendMarketPriseToServer()
    {
        var praise = SuperMarketMgr.Instance.mPrise;
        if (GlobalConfigSingleton.UseNewRank)
            GameCenter.SetRanksT(RankType.MARKETLEVEL, praise, 0f, "");
        else
            FmRequest.Send(NetProtocols.C_UI_ADD_MARKET, "iw", praise, GameRegister.getPlayerName());
    }
}
