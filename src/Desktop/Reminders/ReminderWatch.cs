using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.Desktop;

/// <summary>The process that waits for reminders after the game has closed.</summary>
internal static class ReminderWatch
{
    /// <summary>A player who hasn't come back by then gets no more reminders.</summary>
    private static readonly TimeSpan Longest = TimeSpan.FromDays(3);

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(10);

    public static int Run(string file, string round)
    {
        var (since, start) = (Clock.UnixNow, Clock.UtcNow);
        while (Clock.UtcNow - start < Longest && Read(file, round) is { } reminders)
        {
            var now = Clock.UnixNow;
            var left = false;
            foreach (var reminder in reminders)
            {
                var due = long.Parse(Text(reminder, "firedateunixts"), CultureInfo.InvariantCulture);
                if (due > since && due <= now)
                    DesktopNotice.Show(Text(reminder, "alertTitle"), Text(reminder, "alertBody"));
                left |= due > now;
            }
            if (!left)
                break;
            since = now;
            Thread.Sleep(Pause);
        }
        return 0;
    }

    /// <summary>Null when the player is back, or has left again since.</summary>
    private static List<OrderedMap>? Read(string file, string round)
    {
        try
        {
            if (Json.ReadMap(File.ReadAllText(file)) is not { } saved || Text(saved, "round") != round)
                return null;
            return saved.GetValueOrDefault("reminders") is List<object?> all ? [.. all.OfType<OrderedMap>()] : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static string Text(OrderedMap map, string key) => map.GetValueOrDefault(key) as string ?? "";
}
