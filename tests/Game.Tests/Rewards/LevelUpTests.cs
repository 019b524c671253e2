/*
 * Checks the level-up records and the dialog that celebrates a level. The first test reads just
 * the database; the others play in one shared game, opening the dialog directly or earning the
 * experience for it, and two of them restart the game to see what survives. Levels and items
 * therefore carry over between tests, which is why they compare with values read beforehand.
 */
namespace Shopvane.RewardsTests;

public sealed class LevelUpTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void EveryLevelHasARewardAndCoinRewardsNeverShrink()
    {
        var celebrations = WQProtoDatabase.All<ProtoCustomLevelUpDialog>().OrderBy(static record => record.level).ToList();
        // Level 1 has no record. With a highest level of 5 the range is 2, 3, 4, 5, and a gap or a
        // duplicate breaks the equality.
        Assert.Equal(Enumerable.Range(2, WQProtoDatabase.GetMaxLevel()!.level - 1), celebrations.Select(static record => record.level));
        var rewards = celebrations.ConvertAll(static record => Assert.Single(record.reward!));
        var coins = rewards.FindAll(static reward => reward.Key == "coin").ConvertAll(static reward => reward.Value);
        // Comparing with the sorted list allows equal neighbours: 10, 10, 20 passes, but 20, 10
        // does not.
        Assert.Equal(coins.Order(), coins);
    }

    [Fact]
    public void ClosingTheGameDuringALevelUpKeepsItsReward()
    {
        var game = started.Play;
        LevelUpDialog.ShowDialog(WQProtoDatabase.All<ProtoCustomLevelUpDialog>().First(static record => record.level == 3));
        game.Run(1f);
        // Counted while the dialog is still open, so the two seeds for level 3 must come on top of
        // this number after the restart.
        var seeds = InventoryHelper.CountOf("speedseed");
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.WaitFor(() => InventoryHelper.CountOf("speedseed") == seeds + 2, "The reward is lost");
    }

    [Fact]
    public void WhatALaterLevelOpensIsNotCalledNewOnTheFarm()
    {
        var game = started.Play;
        LevelUpDialog.ShowDialog(WQProtoDatabase.All<ProtoCustomLevelUpDialog>().First(static record => record.level == 3));
        game.Run(1f);
        var dialog = LevelUpDialog.Instance!;
        // The text for the dialog's own level is kept, because clicking level 3 again has to bring
        // it back.
        var news = dialog.HintLabel.Text;
        dialog.OnLevelTipClicked(6);
        Assert.Equal(("From level 6", false), (dialog.HintLabel.Text, HasNewFlag()));
        dialog.OnLevelTipClicked(3);
        Assert.Equal((news, true), (dialog.HintLabel.Text, HasNewFlag()));
        dialog.OnClose();
        game.Run(1f);

        bool HasNewFlag() => game.Find("LevelUp(Clone)/News/New") != null;
    }

    [Fact]
    public void ANewLevelCountsAtOnceAndCanBeCelebratedAfterARestart()
    {
        var game = started.Play;
        var level = WQLevelManager.CurLevel;
        // Adds just the missing points for two levels at once: a requirement of 300 with 120
        // already earned gives 180.
        InventoryHelper.Currency!.Add("xp", WQProtoDatabase.GetProtoLevelForLevel(level + 2)!.xpRequirement - WQLevelManager.XPCount, "");
        game.Run(1f);
        Assert.Equal(level + 2, WQLevelManager.CurLevel);
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("Farm_HUD(Clone)/NewLevel/Button", 60f);
        game.Run(5f);
        // The dialog must not open by itself after the restart; it waits for the button on the
        // farm.
        Assert.Null(LevelUpDialog.Instance.Alive());

        game.Tap("Farm_HUD(Clone)/NewLevel/Button");
        game.Run(1f);
        // One tap opens a dialog for each of the two levels gained, and the higher one is found
        // first.
        Assert.Equal([$"{level + 2}", $"{level + 1}"], SceneObject.FindAll<LevelUpDialog>().Select(static dialog => dialog.LevelLabel.Text));
        Assert.Null(game.Find("Farm_HUD(Clone)/NewLevel/Button"));
    }
}
