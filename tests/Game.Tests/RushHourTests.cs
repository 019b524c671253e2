/*
 * Starts a rush hour with a full measure of energy and checks that the music plays at 1.2 times
 * its pitch until normal mode returns.
 */
namespace Shopvane.Tests;

public sealed class RushHourTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    /// <summary>
    /// Single throws unless exactly one music source is playing, so overlapping tunes fail the test
    /// as well.
    /// </summary>
    private static float Tempo =>
        SceneObject.FindActive("SoundManager")!.GetAll<AudioSource>().Single(s => s.IsPlaying && s.clip!.AssetPath.Contains("Music")).pitch;

    [Fact]
    public void TheTuneHurriesWhileItLasts()
    {
        Assert.Equal(1f, Tempo);
        SuperMarketMgr.AddEnergy(MarketConst.burstNeedEnergy, true);
        game.Run(1f);
        game.Tap("Market_HUD(Clone)/Rush/Button");
        Assert.Equal(1.2f, Tempo);
        game.WaitFor(() => SuperMarket.Mode() == MarketMode.Normal, "The rush hour does not end", 120f);
        Assert.Equal(1f, Tempo);
    }
}
