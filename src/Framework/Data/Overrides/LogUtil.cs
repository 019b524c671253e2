using System.Globalization;

namespace Shopvane;

/// <summary>The log of the data tools, begun anew by every run.</summary>
public static class LogUtil
{
    private static readonly PerRun<StreamWriter?> Writer = new(static () => null);

    public static void log(string format, params object?[] values)
    {
        var writer = Writer.Value ??= new StreamWriter(Path.Combine(Directory.CreateDirectory(Path.Combine(Paths.Data, "Log")).FullName, "log.txt")) { AutoFlush = true };
        writer.WriteLine(values.Length == 0 ? format : string.Format(CultureInfo.InvariantCulture, format, values));
    }

    /// <summary>Ends the log; a later line begins a new one.</summary>
    public static void Dispose()
    {
        Writer.Value?.Dispose();
        Writer.Value = null;
    }
}
