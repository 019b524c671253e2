namespace Shopvane.Tests;

/// <summary>A run of the game's code without its scenes, stepped by hand.</summary>
public abstract class GameTest : IDisposable
{
    protected readonly List<string> Errors = [];
    protected readonly ManualClock Now = new(new DateTime(2026, 5, 1, 8, 0, 0, DateTimeKind.Utc));

    protected GameTest()
    {
        TypeRegistry.Add(typeof(WQGameManager).Assembly);
        App.Begin();
        Clock.Source = Now;
        Rng.Seed(7);
        Prefs.Open(null);
        Log.AddSink(Listen);
    }

    public virtual void Dispose()
    {
        App.Shutdown();
        Log.RemoveSink(Listen);
        GC.SuppressFinalize(this);
    }

    protected void Frames(int count = 1, float seconds = 0.02f)
    {
        for (var i = 0; i < count; i++)
        {
            Now.Advance(seconds);
            App.Frame(seconds);
        }
    }

    private void Listen(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            Errors.Add(text);
    }
}
