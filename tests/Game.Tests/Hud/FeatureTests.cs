namespace Shopvane.Tests;

/// <summary>What features add to the game is really there once it has started.</summary>
public sealed class FeatureTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void WhoeverKeepsSomethingIsThere()
    {
        _ = started;
        Assert.DoesNotContain(
            TypeRegistry.Derived(typeof(SavedComponent)),
            static type => type.GetProperty("Instance") is { } one && one.GetValue(null) is null);
    }
}
