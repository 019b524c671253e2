using System.Globalization;

namespace Shopvane;

/// <summary>A text file for who looks for a fault: each start of the game begins it anew. What is written there also stands in the log.</summary>
public sealed class LogUitl : IDisposable
{
    private static readonly PerRun<LogUitl> theOne = new(static () => new LogUitl());

    private readonly StreamWriter sw;

    private LogUitl()
    {
        var folder = Directory.CreateDirectory(Path.Combine(Paths.Data, "Log"));
        sw = new StreamWriter(Path.Combine(folder.FullName, "log.txt")) { AutoFlush = true };
    }

    public static LogUitl instance => theOne.Value;

    /// <param name="fomat">Taken as it is when there are no values.</param>
    public void log(string fomat, params object?[] values)
    {
        var text = values.Length == 0 ? fomat : string.Format(CultureInfo.InvariantCulture, fomat, values);
        sw.WriteLine(text);
        Log.Info(text);
    }

    public void Dispose() => sw.Dispose();
}
