using Shopvane.LocalServices;

namespace Shopvane.FarmTests;

/// <summary>The cow game: throws are counted, and a player who pulls fast enough wins what the cow's tag says.</summary>
public sealed class CatchCowTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    private static CatchCow Play => CatchCow.Instance!;

    private static int Gems => InventoryHelper.CountOf("key");

    [Theory]
    [InlineData(5, 1f, 10)]
    [InlineData(9, 1f, 18)]
    [InlineData(10, 1f, 31)]
    [InlineData(19, 1f, 33)]
    [InlineData(29, 1f, 35)]
    [InlineData(30, 1f, 30)]
    [InlineData(12, 0.5f, 15)]
    public void TheTapsNeededToPullACowDependOnHerPrize(int score, float ratio, int taps) => Assert.Equal(taps, CatchCow.TapsFor(score, ratio));

    /// <summary>A throw costs 5 gems, so the game would print them if anybody could win the larger prizes.</summary>
    [Fact]
    public void EightClicksASecondWinNoLargePrize() => Assert.True(CatchCow.TapsFor(10, GameCenter.Instance!.CatchCowRatio) > 3 * 8);

    /// <summary>
    /// The game promises that the rope only has to be held for up to 9 gems. Some begin late, and others (with a delay of 0) before it holds a cow.
    /// </summary>
    [Theory]
    [InlineData(CowBehaivor.Weak, 0.9f, CatchCowState.SUCCESS)]
    [InlineData(CowBehaivor.Weak, 0f, CatchCowState.SUCCESS)]
    [InlineData(CowBehaivor.Weak + 1, 0.1f, CatchCowState.FAILED)]
    [InlineData(CowBehaivor.Weak + 1, 0f, CatchCowState.FAILED)]
    public void HoldingTheRopeWinsWeakCowsOnly(int prize, float delay, CatchCowState result)
    {
        JourneySteps.All["have"]("key 5");
        Prefs.SetString("isFirstTimeCatchCow", "long ago");
        WQUIManager.Instance!.OpenDialogByName("CatchCow");
        game.WaitFor(static () => Play.GetCatchedCow() is not null, "No cow comes", 20f);
        while (Play.GetCatchedCow()!.Setup(mayBeWeak: true, isForLearner: false) != prize)
            continue;
        Play.OnCatchClick();
        if (delay == 0f)
            game.Grab("CatchCow(Clone)/Left/Throws/Frame");
        game.WaitFor(static () => Play.state == CatchCowState.CATCHED, "She is not caught");
        game.Run(delay);
        if (delay > 0f)
            game.Grab("CatchCow(Clone)/Pull/Move/Tap");
        game.WaitFor(static () => Play.state != CatchCowState.CATCHED, "She pulls for ever");
        Assert.Equal(result, Play.state);
        game.LetGo();
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        game.Run(1f);
        Prefs.DeleteKey("isFirstTimeCatchCow");
        Prefs.DeleteKey("CatchCowLastRefreshTime");
    }

    /// <summary>Whoever saw a cow in the lasso would feel cheated.</summary>
    [Fact]
    public void AfterAMissNoCowRunsThroughTheLasso()
    {
        WQUIManager.Instance!.OpenDialogByName("CatchCow");
        game.WaitFor(static () => Play.animalsParent.GetInChildren<CowBehaivor>() is { Owner.LocalPosition.X: < 200f }, "No cow comes", 20f);
        Play.OnCatchClick();
        game.WaitFor(static () => Play.state == CatchCowState.UNCATCHED, "The throw hits");
        for (; Play.state == CatchCowState.UNCATCHED; game.Run(0.1f))
            Assert.Null(Play.GetCatchedCow());
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        game.Run(1f);
        Prefs.DeleteKey("isFirstTimeCatchCow");
        Prefs.DeleteKey("CatchCowLastRefreshTime");
    }

    [Fact]
    public void AfterThreeFreeThrowsEachCostsGemsAndACaughtCowPaysHerPrize()
    {
        JourneySteps.All["have"]("key 9");
        // Opening and closing the game uses up no throw.
        WQUIManager.Instance!.OpenDialogByName("CatchCow");
        game.Run(0.3f);
        game.Tap("CatchCow(Clone)/Corner/Close");
        game.Run(1f);
        WQUIManager.Instance.OpenDialogByName("CatchCow");
        game.Run(0.3f);
        for (var i = 0; i < 3; i++)
        {
            // These throws miss, as no cow is there yet.
            Play.OnCatchClick();
            Play.OnCatchClick();
            game.Run(1.8f);
        }
        Assert.Equal((CatchCowState.READY, 9), (Play.state, Gems));

        game.WaitFor(static () => Play.GetCatchedCow() is { Owner.LocalPosition.X: < 70f }, "No cow comes", 20f);
        Play.OnCatchClick();
        game.WaitFor(static () => Play.state == CatchCowState.CATCHED, "She is not caught");
        var prize = Play.CatchedCow!.Score;
        Assert.Equal(4, Gems);
        // Holding the rope pulls the cow, too.
        game.Hold("CatchCow(Clone)/Pull/Move/Tap", 1.2f);
        Assert.True(Play.catchedProgress.Value < 0.85f);
        for (var i = 0; i < 40; i++)
            Play.OnCatchedClick();
        game.Run(4f);
        Assert.Equal(4 + prize, Gems);

        JourneySteps.All["have"]("key 4");
        Play.OnCatchClick();
        Assert.Equal((CatchCowState.READY, 4), (Play.state, Gems));
        game.Strike(Key.Escape);
        game.Run(1f);
        game.Tap("CatchCow(Clone)/Corner/Close");
        game.Run(1f);
        WQUIManager.Instance.OpenDialogByName("CatchCow");
        game.Run(0.5f);
        Assert.Equal("16/20", game.Text("Throws/Later/Bar/Text"));
    }
}
