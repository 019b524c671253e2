using System.Globalization;

namespace Shopvane;

/// <summary>A text file for troubleshooting, which each start of the game begins anew. Its lines also go into the log.</summary>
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

    /// <param name="fomat">Written as it is if there are no values.</param>
    public void log(string fomat, params object?[] values)
    {
        var text = values.Length == 0 ? fomat : string.Format(CultureInfo.InvariantCulture, fomat, values);
        sw.WriteLine(text);
        Log.Info(text);
    }

    public void Dispose() => sw.Dispose();
}
