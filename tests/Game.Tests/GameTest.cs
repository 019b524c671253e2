namespace Shopvane.Tests;

/// <summary>Runs the game's code without its scenes, stepped by hand.</summary>
public abstract class GameTest : EngineTest
{
    protected GameTest() : base(typeof(GameExpression).Assembly) => Prefs.Open(null);

    /// <summary>Services answer from other threads, so real time has to pass, too.</summary>
    protected void WaitFor(Func<bool> condition)
    {
        for (var i = 0; i < 10_000 && !condition(); i++)
        {
            Frames();
            Thread.Sleep(1);
        }
        Assert.True(condition());
    }
}
