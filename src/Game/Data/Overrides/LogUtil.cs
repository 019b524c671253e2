using System.Globalization;

namespace Shopvane;

/// <summary>The log of the data tools, begun anew by every run.</summary>
public static class LogUtil
{
    private static bool isBegun;

    public static void log(string format, params object?[] values)
    {
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(Paths.Data, "Log")).FullName, "log.txt");
        if (!isBegun)
            File.Delete(file);
        isBegun = true;
        File.AppendAllText(file, (values.Length == 0 ? format : string.Format(CultureInfo.InvariantCulture, format, values)) + Environment.NewLine);
    }
}
