/*
 * Restarts the game while the level-up window is still open and waits until the two seeds of level
 * 3 have been added.
 */
namespace Shopvane.Tests;

public sealed class LevelUpTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void WhoClosesTheGameDuringTheCelebrationHasTheReward()
    {
        var game = started.Play;
        LevelUpDialog.ShowDialog(WQProtoDatabase.All<ProtoCustomLevelUpDialog>().First(static record => record.level == 3));
        game.Run(1f);
        var seeds = InventoryHelper.CountOf("speedseed");
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.WaitFor(() => InventoryHelper.CountOf("speedseed") == seeds + 2, "The reward is lost");
    }
}
