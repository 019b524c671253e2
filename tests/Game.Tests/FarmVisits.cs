using Shopvane.LocalServices;

namespace Shopvane.Tests;

public static class FarmVisits
{
    /// <summary>Goes from the market to the farm, closing whatever opens on the way: earnings, a new level, a merchant's introduction.</summary>
    public static void GoToTheFarm(this GameDriver game)
    {
        // Every start passes through the farm on its way into the market, so its buttons don't mean that the start is over.
        game.WaitFor(static () => WQStartupManager.Finished && MarketHud.Instance != null, "The game has not started", 60f);
        if (game.Find("Farm_HUD(Clone)") is not null)
            return;
        var player = new Shopkeeper(game);
        game.WaitFor("Market_HUD(Clone)/Farm", 60f);
        game.Run(2f);
        player.CloseDialogs();
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("Farm_HUD(Clone)/Market");
        game.Run(3f);
        player.CloseDialogs();
        game.WaitFor(static () => InventoryHelper.Doobers?.GetCount("coin") is null or 0, "Earnings stay in the air");
    }

    /// <summary>Goes to somebody else's farm, even straight from another one.</summary>
    public static void VisitFarm(this GameDriver game, FriendInfo owner)
    {
        Haoyou.Visit(owner);
        game.WaitFor(
            () => WQGameManager.VisitMode && !WQGameManager.VisitModeLoading && NeighborVisitManager.curFriendInfo?.id == owner.id,
            "The visit does not begin", 40f);
    }

    public static void ComeHome(this GameDriver game)
    {
        WQGameManager.ChangeVisitMode(null);
        game.WaitFor(static () => !WQGameManager.VisitMode && !WQGameManager.VisitModeLoading, "The player does not come home", 40f);
    }
}
