using System.Globalization;

namespace Shopvane;

/// <summary>The game's lines in the log, with the player's local time. Informing lines of some tags are left out.</summary>
public static class QxLog
{
    public static readonly PerRun<HashSet<string>> tags = new(() => ["", "net"]);

    public static void Info(string str) => Info("", str);

    public static void Info(string tag, string str)
    {
        if (tags.Value.Contains(tag))
            Log.Info($"[{tag}][{Now}] {str}");
    }

    public static void Warning(string str) => Log.Warning($"[warning][{Now}] {str}");

    public static void Error(string str) => Log.Error($"[error][{Now}] {str}");

    private static string Now => Clock.LocalNow.ToString("G", CultureInfo.InvariantCulture);
}
