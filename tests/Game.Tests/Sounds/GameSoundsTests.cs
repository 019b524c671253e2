namespace Shopvane.SoundsTests;

public sealed class GameSoundsTests : IDisposable
{
    private readonly List<string> heard = [];

    public GameSoundsTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        WQEngineNotifications.Sound += heard.Add;
        GameSounds.AddGameSounds();
        GameSounds.AddGameSounds();
    }

    public void Dispose() => App.Shutdown();

    [Fact]
    public void TheFarmHasATuneBeforeAnythingChoosesOne() => Assert.Equal("sndMusicFarm", GameSounds.FarmMusic);

    [Fact]
    public void EachEventPlaysItsSoundOnce()
    {
        WQGameNotifications.RaiseLandExpansion("plot", "uncovered");
        WQGameNotifications.RaiseLandExpansion("plot", "completed");
        WQEngineNotifications.RaiseResourceChanged("currency", "key", 5, 2, allowMaxOverflow: true);
        WQEngineNotifications.RaiseResourceChanged("currency", "coin", 5, -2, allowMaxOverflow: false);
        WQEngineNotifications.RaiseTruckEvent("TruckStop");
        GameSounds.PlayIfSet("");
        GameSounds.PlayIfSet("sndTap");
        Assert.Equal(["sndExpansionGoatsAppear", "sndTruckStop", "sndTap"], heard);
    }
}
