/*
 * Restarts the game in the middle of a lesson, leaves it without any input, and checks that the
 * player can use the market freely again.
 */
using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>Lessons hold the player's hand, and always let go of it again.</summary>
public sealed class LessonTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void WhoeverClosesTheGameInALessonAndThenDoesNothingIsFreeAgain()
    {
        JourneySteps.All["lessons"]("");
        game.Run(9f);
        Assert.True(FTUEManager.IsOnRails());
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        // Nobody taps during this time, so the lesson has to end by itself. Pointer.Allows must be
        // null afterwards, or taps would still be restricted.
        game.Run(110f);
        Assert.False(FTUEManager.IsOnRails());
        Assert.Null(Pointer.Allows);
        Assert.True(MarketGuideManager.IsQuestCompleted("QST_FTUE_SuperMarket_05"));
        game.Tap("Market_HUD(Clone)/Storehouse");
        game.Tap("StoreHousePanel(Clone)/Close");
        Assert.Empty(game.TakeErrors());
    }
}
