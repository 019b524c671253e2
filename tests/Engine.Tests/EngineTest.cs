using System.Reflection;

namespace Shopvane.Tests;

/// <summary>An engine of its own for each test, stepped by hand. Errors are kept for the test to look at.</summary>
public abstract class EngineTest : IDisposable
{
    protected readonly List<string> Errors = [];
    protected readonly ManualClock Now = new(new DateTime(2026, 5, 1, 8, 0, 0, DateTimeKind.Utc));

    /// <param name="components">The assembly with the components that templates name; usually the tests' own.</param>
    protected EngineTest(Assembly? components = null)
    {
        TypeRegistry.Add(components ?? typeof(EngineTest).Assembly);
        App.Begin();
        Clock.Source = Now;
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
