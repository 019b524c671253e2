using System.Globalization;

namespace Shopvane;

/// <summary>
/// Writes what the game tells its developers while it is played: lines with the player's local time, which
/// can be left out by their tags. What went wrong goes to <see cref="Log"/>.
/// </summary>
public static class QxLog
{
    public static readonly DateTime Epoch = WQTime.Epoch;

    public static readonly PerRun<List<string>> tags = new(() => ["net", ""]);

    private static readonly PerRun<bool> isShown = new(() => true);

    /// <summary>Whether anything is written at all, errors included.</summary>
    public static bool showLog
    {
        get => isShown.Value;
        set => isShown.Value = value;
    }

    public static void Info(string str) => Info("", str);

    public static void Info(string tag, string str)
    {
        if (showLog && tags.Value.Contains(tag))
            Log.Info($"[{tag}][{Now()}] {str}");
    }

    public static void Warning(string str)
    {
        if (showLog)
            Log.Warning($"[warning][{Now()}] {str}");
    }

    public static void Error(string str)
    {
        if (showLog)
            Log.Error($"[error][{Now()}] {str}");
    }

    public static long CurrentUnix() => WQTime.CurrentUnix();

    public static DateTime ToLocalDateTime(long unixTimestamp) => WQTime.ToLocalDateTime(unixTimestamp);

    private static string Now() => ToLocalDateTime(CurrentUnix()).ToString("G", CultureInfo.InvariantCulture);
}
