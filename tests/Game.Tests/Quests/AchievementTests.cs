/*
 * Changes the player's level, flags and coins in a started game and waits until the achievement
 * manager has noticed. The manager looks at them over several frames, so the tests poll with a
 * time limit instead of asserting at once. The game is shared by the class, so levels and progress
 * carry over from test to test.
 */
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>Achievements: how they count, and what they pay.</summary>
public sealed class AchievementTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void ReachingALevelCompletesAnAchievementThatPaysOnce()
    {
        const string Id = "Ach_Level_1";
        var manager = WQAchievementManager.Instance!;
        var completed = new List<string>();
        WQEngineNotifications.AchievementCompleted += completed.Add;
        // Nothing may be paid before the goal is reached.
        Assert.False(manager.Collect(Id));

        HUD.SetCurrency("level", 5);
        WQGameManager.RequestSaveUserBlob();
        game.WaitFor(() => manager.CanCollect(Id), "The level is no achievement", 10f);
        game.Run(2f);
        Assert.Equal([Id], completed);
        // Progress is a percentage with a fraction, so it is rounded down before it is compared.
        Assert.Equal(33f, MathF.Floor(WQAchievementManager.GetProgress("Ach_Level_2")));

        Assert.True(manager.Collect(Id));
        // Passes the saved state through JSON and back, as saving and loading would. The note that
        // the reward was taken has to survive this.
        manager.RestoreFromBlobData(Json.ReadMap(Json.Write(manager.GetBlobDataToSave()!))!);
        Assert.False(manager.Collect(Id));
    }

    /// <summary>Merchants hardly ask for bread at later levels, but parcels can always hold some.</summary>
    [Fact]
    public void BreadCountsWhoeverGetsIt()
    {
        HUD.SetCurrency("level", 5);
        // Each of the five receivers gets 2, so a receiver that isn't counted leaves the progress
        // below 100.
        foreach (var receiver in (string[])["soldAtMerchants", "soldAtSharpEyeSam", "soldAtPikesBarge", "soldAtVinyardMerchant", "sentZaduzorud"])
            InventoryHelper.SetFlag(receiver + "Bread_01", 2);
        game.WaitFor(static () => WQAchievementManager.GetProgress("Ach_Bread_1") >= 100f, "Somebody's bread doesn't count", 10f);
    }

    [Fact]
    public void AchievementsDoNotAdvanceDuringAVisitToAFriend()
    {
        const string Id = "Ach_Savings_2";
        WQAchievementManager.RequestAchievementCheck();
        // Lets a check that is already requested finish first, or its result could arrive after
        // the progress has been noted.
        game.WaitFor(() => !WQAchievementManager.CheckRequested, "The achievements are not looked at", 10f);
        var before = WQAchievementManager.GetProgress(Id);
        WQGameManager.VisitMode = true;
        HUD.SetCurrency("coin", 50_000);
        game.Run(5f);
        var during = WQAchievementManager.GetProgress(Id);
        // The mode is static, so it is reset before the assertion can end the test.
        WQGameManager.VisitMode = false;
        Assert.Equal(before, during);
        // The same coins count once the visit is over, which shows that it was the visit that held
        // them back.
        game.WaitFor(() => WQAchievementManager.GetProgress(Id) > before, "The achievements are not looked at to the end", 10f);
    }

    [Fact]
    public void TheListBeginsAtItsTop()
    {
        WQUIManager.Instance!.OpenDialogByName("Achievements");
        game.Run(0.3f);
        Assert.InRange(game.WaitFor("Achievements(Clone)").GetInChildren<DraggablePanel>()!.Scrolled.Length(), 0f, 1f);
        new Shopkeeper(game).CloseDialogs();
    }
}
