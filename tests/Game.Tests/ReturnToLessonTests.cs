/*
 * Drives a started game into the star lesson, saves, restarts two hours later and checks that the
 * offline rewards come first and the lesson resumes after they are collected.
 */
using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>Who closes the game in the middle of a lesson is greeted first and taught afterwards.</summary>
public sealed class ReturnToLessonTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void TheLessonWaitsUntilTheEarningsAreTaken()
    {
        var game = started.Play;
        JourneySteps.All["praise"]("100");
        JourneySteps.All["stock"]("");
        Prefs.SetInt("skipQuest", 0);
        JourneySteps.All["lessons"]("StarNpc");
        game.WaitFor(FTUEManager.IsOnRails, "Nobody speaks of the stars", 20f);
        // IsOnRails has to be true before this point, so that the save is made in the middle of
        // the lesson.
        game.SaveAndRestart(secondsLater: 2 * WQTime.HOUR);
        game.WaitFor("OfflineRewards(Clone)", 60f);
        game.Run(10f);
        game.Tap("OfflineRewards(Clone)/Collect");
        game.WaitFor(static () => MarketOfflineRewards.instance == null, "It can't be closed");
        game.WaitFor(FTUEManager.IsOnRails, "The lesson doesn't go on", 20f);
        Assert.Empty(game.TakeErrors());
    }
}
