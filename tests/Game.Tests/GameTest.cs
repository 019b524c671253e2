namespace Shopvane.Tests;

/// <summary>A run of the game's code without its scenes, stepped by hand.</summary>
public abstract class GameTest : EngineTest
{
    protected GameTest() : base(typeof(GameExpression).Assembly) => Prefs.Open(null);
}
