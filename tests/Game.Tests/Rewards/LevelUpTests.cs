namespace Shopvane.Tests;

public sealed class LevelUpTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void EveryLevelPaysAndCoinsGrow()
    {
        var celebrations = WQProtoDatabase.All<ProtoCustomLevelUpDialog>().OrderBy(static record => record.level).ToList();
        Assert.Equal(Enumerable.Range(2, WQProtoDatabase.GetMaxLevel()!.level - 1), celebrations.Select(static record => record.level));
        var rewards = celebrations.ConvertAll(static record => Assert.Single(record.reward!));
        var coins = rewards.FindAll(static reward => reward.Key == "coin").ConvertAll(static reward => reward.Value);
        Assert.Equal(coins.Order(), coins);
    }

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
