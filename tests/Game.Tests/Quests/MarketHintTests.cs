/*
 * Checks that the arrow pointing at the market's skills comes, returns after an interruption,
 * waits its turn after a restart and ends once followed. The game is shared, but xUnit builds a
 * new instance for each test, so the constructor brings praise, coins and the lesson back to the
 * same start and waits for the arrow. Each test then disturbs that state and reads
 * BouncyArrow.Target or the state of the hint's quest.
 */
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>The market's hints, such as the one that shows where skills are learnt: an arrow that the player may follow or ignore.</summary>
[Trait("Process", "Streets")]
public sealed class MarketHintTests : IClassFixture<StartedGame>
{
    private const string Skills = "Skills", Hint = "QST_FTUE_SuperMarket_Skill";

    private readonly GameDriver game;
    private readonly IReadOnlyDictionary<string, Action<string>> steps;

    public MarketHintTests(StartedGame started)
    {
        game = started.Play;
        steps = JourneySteps.For(game);
        // Praise and coins come before the lesson is set up, and WaitForHint comes last, so a test
        // body starts with the arrow already in place.
        steps["console"]("praise 6");
        steps["have"]("coin 5000");
        steps["settle"]("");
        // The last test may have left the hint running.
        MarketGuideManager.Excuse("Skill");
        steps["lessons"]("SuperMarket_Skill");
        WaitForHint();
    }

    /// <summary>
    /// The text names the case and opens the failure message. Spending 4900 of the 5000 coins
    /// leaves 100.
    /// </summary>
    public static TheoryData<string, Action<GameDriver>> Interruptions => new()
    {
        { "The coins are spent", static _ => InventoryHelper.Currency!.Remove("coin", 4900, "test") },
        { "The coins are spent just before a restart", static game =>
            {
                InventoryHelper.Currency!.Remove("coin", 4900, "test");
                game.SaveAndRestart();
            }
        },
        { "Another arrow points at a shelf", static _ => MarketWay.ToEmptyShelf.Lead() },
        { "Somebody speaks", static _ => BouncyArrow.RemoveArrow() },
        { "A window is open for a while", static game =>
            {
                HudEntry.Find("Stars", HudPlace.Market).Choose();
                game.Run(40f);
            }
        },
        { "The player works on the farm", static game =>
            {
                game.GoToTheFarm();
                game.Run(40f);
                game.Tap("Farm_HUD(Clone)/Market");
            }
        },
    };

    [Theory]
    [MemberData(nameof(Interruptions))]
    public void AnInterruptedHintComesAgain(string what, Action<GameDriver> interrupt)
    {
        interrupt(game);
        // Some interruptions leave the market or restart the game, so its HUD has to be back
        // before the steps below.
        game.WaitFor("Market_HUD(Clone)");
        game.Run(3f);
        // Two of the cases spent the coins and one may have left a window open. Both are put right
        // here, so the hint has no reason left to stay away.
        steps["have"]("coin 5000");
        steps["close-dialogs"]("");
        WaitForHint(what);
    }

    [Fact]
    public void AfterAReturnTheEmptyShelvesComeFirstThenTheBooksNewsAndThenTheHint()
    {
        SuperMarket.Instance!.shelfList.ForEach(static shelf => shelf.FTUEClearGoods());
        game.SaveAndRestart();
        game.WaitFor("Market_HUD(Clone)", 60f);
        var book = game.WaitFor("Market_HUD(Clone)/Book").GetInChildren<QuestDoinker>(includeInactive: true)!;
        // Looks once per game second, so news or a hint that shows up too early is caught even if
        // it would be gone by the end.
        for (var second = 0; second < 30; second++)
        {
            game.Run(1f);
            Assert.Equal((false, false), (book.tongue.Active, BouncyArrow.Target?.Name == Skills));
        }
        steps["stock"]("");
        game.WaitFor(() => book.tongue.Active, "The book has no news");
        game.Run(4f);
        // Four seconds after the news appears the hint is still absent, which proves the order and
        // not just that both come in the end.
        Assert.Equal((true, false), (book.tongue.Active, BouncyArrow.Target?.Name == Skills));
        WaitForHint("After a return");
    }

    [Fact]
    public void AHintThatWasFollowedIsOver()
    {
        HudEntry.Find(Skills, HudPlace.Market).Choose();
        // The same spending as in the interruptions, but after the player has followed the arrow.
        // Here the quest must be complete instead of coming again.
        game.Run(1f);
        // The player pays for a skill there.
        InventoryHelper.Currency!.Remove("coin", 4900, "test");
        steps["settle"]("");
        Assert.Equal(ProtoQuestState.Complete, MarketGuideManager.QuestState(Hint));
    }

    private void WaitForHint(string after = "At first")
    {
        // Customers who find nothing keep hints away.
        steps["stock"]("");
        // The target is read anew at each check and may be null while no arrow is shown.
        game.WaitFor(static () => BouncyArrow.Target?.Name == Skills, after + ": the hint does not come", 90f);
    }
}
