namespace Shopvane.Tests;

/// <summary>Runs the game's code without its scenes, stepped by hand.</summary>
public abstract class GameTest : EngineTest
{
    protected GameTest() : base(typeof(GameExpression).Assembly) => Prefs.Open(null);
}
