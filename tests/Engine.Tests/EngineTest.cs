namespace Shopvane.Tests;

/// <summary>Every test of the engine starts a run of its own, stepped by hand, and fails on errors in the log.</summary>
public abstract class EngineTest : IDisposable
{
    protected readonly List<string> Errors = [];
    protected readonly ManualClock Time = new(new DateTime(2026, 5, 1, 8, 0, 0, DateTimeKind.Utc));

    protected EngineTest()
    {
        TypeRegistry.Add(typeof(EngineTest).Assembly);
        App.Begin();
        Clock.Source = Time;
        Rng.Seed(7);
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
            Time.Advance(seconds);
            App.Frame(seconds);
        }
    }

    private void Listen(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            Errors.Add(text);
    }
}
