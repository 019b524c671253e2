using System.Globalization;

namespace Shopvane;

/// <summary>The log file of the data tools. Each run of the game starts a new one.</summary>
public static class LogUtil
{
    private static readonly PerRun<StreamWriter?> Writer = new(static () => null);

    public static void log(string format, params object?[] values)
    {
        var writer = Writer.Value ??= Begin();
        writer.WriteLine(values.Length == 0 ? format : string.Format(CultureInfo.InvariantCulture, format, values));
    }

    /// <summary>Closes the log; a later line starts a new one.</summary>
    public static void Dispose()
    {
        Writer.Value?.Dispose();
        Writer.Value = null;
    }

    private static StreamWriter Begin()
    {
        var folder = Directory.CreateDirectory(Path.Combine(Paths.Data, "Log"));
        return new StreamWriter(Path.Combine(folder.FullName, "log.txt")) { AutoFlush = true };
    }
}
