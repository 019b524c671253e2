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

    [Fact]
    public void ALevelEarnedInTheShopIsCelebratedOnTheFarmOnceTheHandsAreFree()
    {
        var game = started.Play;
        var level = WQLevelManager.CurLevel;
        InventoryHelper.Currency!.Add("xp", WQProtoDatabase.GetProtoLevelForLevel(level + 1)!.xpRequirement - WQLevelManager.XPCount, "");
        game.Run(5f);
        Assert.Null(LevelUpDialog.Instance.Alive());
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor(static () => OnTheFarm.IsThere && !CloudTransition.IsSeen, "The way to the farm is long");
        game.Grab("Farm_HUD(Clone)/Market");
        game.Run(3f);
        Assert.Null(LevelUpDialog.Instance.Alive());
        game.CarryTo("Farm_HUD(Clone)/Coins");
        game.LetGo();
        game.WaitFor(static () => LevelUpDialog.Instance.Alive() != null, "Nobody celebrates", 2f);
        Assert.Equal(level + 1, WQLevelManager.CurLevel);
    }
}
