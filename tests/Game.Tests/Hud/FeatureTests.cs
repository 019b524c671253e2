namespace Shopvane.HudTests;

/// <summary>Everything that features add exists once the game has started.</summary>
public sealed class FeatureTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void EverySavedComponentExistsOnceTheGameHasStarted()
    {
        _ = started;
        Assert.DoesNotContain(
            TypeRegistry.Derived(typeof(SavedComponent)),
            static type => type.GetProperty("Instance") is { } one && one.GetValue(null) is null);
    }
}
