using Shopvane.LocalServices;

namespace Shopvane.DebuggingTests;

/// <summary>Plays the journeys without a window. They are also played in the real one.</summary>
[Trait("Process", "Journeys")]
public sealed class JourneyTests
{
    public static TheoryData<string> All =>
        new(Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "Journeys"), "*.journey").Select(file => Path.GetFileNameWithoutExtension(file)!));

    [Theory]
    [MemberData(nameof(All))]
    public void EveryStepOfTheJourneySucceeds(string name)
    {
        using var player = new PlayerFolder();
        var file = Path.Combine(AppContext.BaseDirectory, "Journeys", name + ".journey");
        using var game = new GameDriver(Launch.For(file)) { DrawEvery = 10 };
        new Journey(file, ownSteps: JourneySteps.For(game)).Play(game);
    }
}
