using System.ComponentModel;
using System.Globalization;
using QX.Vdk;
using Shopvane.Engine;

namespace Shopvane.Desktop;

/// <summary>
/// Shows a reminder while the game is closed or minimised. Whenever the player leaves, those to come are written to a new file, and a process waits until
/// the first is due. Whoever doesn't come back then wants no second one. The process also ends when its file is gone, because the player is back then.
/// </summary>
internal sealed class DesktopReminders : ILocalNotifications
{
    private const string FileName = "reminders";

    /// <summary>Seconds after which a player who hasn't come back is left in peace.</summary>
    private const int Longest = 3 * 86400;

    /// <summary>The hours from which and until which the desktop stays quiet.</summary>
    private const int Evening = 22, Morning = 9;

    private readonly List<(long Due, string Title, string Text)> waiting = [];

    public void Queue(OrderedMap notification)
    {
        var due = AfterNight(long.Parse(Line("firedateunixts"), CultureInfo.InvariantCulture));
        // By the morning, a merchant may have left.
        if (notification.GetValueOrDefault("userInfo") is OrderedMap info && info.GetValueOrDefault("lastTime") is long lastTime && due > lastTime)
            return;
        waiting.Add((due, Line("alertTitle"), Line("alertBody")));

        string Line(string key) => (notification.GetValueOrDefault(key) as string ?? "").ReplaceLineEndings(" ");
    }

    public void Schedule()
    {
        // When the computer wakes up, the game's own time is still the one at which it fell asleep.
        var now = new DateTimeOffset(Clock.Source.UtcNow).ToUnixTimeSeconds();
        var coming = waiting.Where(reminder => reminder.Due > now && reminder.Due <= now + Longest).OrderBy(static reminder => reminder.Due);
        Replace([.. coming.SelectMany(static reminder => (string[])[$"{reminder.Due}", reminder.Title, reminder.Text])]);
    }

    /// <summary>Notices disappear by themselves.</summary>
    public void Clear() { }

    public void CancelAll()
    {
        waiting.Clear();
        Replace([]);
    }

    /// <summary>There is no way to put a number on an icon that works on every desktop.</summary>
    public void EnableBadging(bool enable) { }

    /// <summary>What would come at night comes in the morning, as many players close the game before they go to bed.</summary>
    private static long AfterNight(long time)
    {
        var local = WQTime.ToLocalDateTime(time);
        if (local.Hour is >= Morning and < Evening)
            return time;
        var morning = local.Date.AddDays(local.Hour < Morning ? 0 : 1).AddHours(Morning);
        return time + (long)(morning - local).TotalSeconds;
    }

    /// <summary>Replaces the reminders that wait, in the background: a player who comes back doesn't wait for a slow disk.</summary>
    private static void Replace(string[] lines) => Background.Leave(DiskQueue.Add(() =>
    {
        DeleteFiles();
        if (lines.Length == 0)
            return;
        try
        {
            var file = Path.Combine(Paths.Data, $"{FileName}-{Guid.NewGuid():N}");
            File.WriteAllLines(file, lines);
            ReminderWatch.Start(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or Win32Exception)
        {
            Log.Warning($"No reminders while the game is closed: {e.Message}");
        }
    }));

    private static void DeleteFiles()
    {
        try
        {
            foreach (var file in Directory.EnumerateFiles(Paths.Data, FileName + "*"))
                AtomicFile.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Old reminders may still come: {e.Message}");
        }
    }
}
