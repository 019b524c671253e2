/*
 * Checks that error lines wait in memory while the log folder cannot be created and are written,
 * in order, once it can. Each test gets its own data folder, and Dispose restores the previous
 * path.
 */
using crack.log;

namespace Shopvane.NotYetUsedTests;

public sealed class LoggerTests : IDisposable
{
    private readonly string folder = Paths.Data;

    public LoggerTests()
    {
        Paths.Data = Directory.CreateTempSubdirectory().FullName;
        App.Begin();
    }

    public void Dispose()
    {
        App.Shutdown();
        Directory.Delete(Paths.Data, recursive: true);
        Paths.Data = folder;
    }

    [Fact]
    public void LogLinesAreKeptUntilTheFileCanBeWritten()
    {
        var blocked = Path.Combine(Paths.Data, "Log");
        // A file with the folder's name makes creating the folder fail until it is deleted.
        File.WriteAllText(blocked, "in the way of the folder");
        Logger.Init(Environment.CurrentManagedThreadId);
        Logger.LogWarning("too low to be recorded");
        Logger.LogError(this, "{0} goods lost", 3);
        App.Frame(0.02f);
        File.Delete(blocked);
        Logger.LogError(null, "again");
        App.Frame(0.02f);

        var lines = File.ReadAllLines(Path.Combine(blocked, "LogError0.txt"));
        Assert.Equal(2, lines.Length);
        // The second field numbers the recorded lines; the ignored warning used no number.
        Assert.EndsWith("[ERROR][1][LoggerTests][][0]3 goods lost", lines[0]);
        Assert.EndsWith("[ERROR][2][static class][][0]again", lines[1]);
        Assert.Single(Directory.GetFiles(blocked));
    }
}
