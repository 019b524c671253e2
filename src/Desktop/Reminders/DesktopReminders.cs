using System.Diagnostics;
using QX.Vdk;
using Shopvane.Engine;

namespace Shopvane.Desktop;

/// <summary>
/// Shows reminders while the game is closed or minimised. They are in a file, and a small process of the same program
/// waits until they are due. It ends when the file changes, because the player is back then.
/// </summary>
internal sealed class DesktopReminders : ILocalNotifications
{
    public const string Option = "--reminders";

    private readonly string file = Path.Combine(Paths.Data, "reminders.json");
    private readonly List<object?> waiting = [];

    public void Queue(OrderedMap notification) => waiting.Add(notification);

    public void Schedule()
    {
        if (waiting.Count == 0)
            return;
        try
        {
            var round = Guid.NewGuid().ToString("N");
            File.WriteAllText(file, Json.Write(new OrderedMap { ["round"] = round, ["reminders"] = waiting }));
            Watch(round);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or System.ComponentModel.Win32Exception)
        {
            Log.Warning($"No reminders while the game is closed: {e.Message}");
        }
    }

    /// <summary>Notices disappear by themselves.</summary>
    public void Clear() { }

    public void CancelAll()
    {
        waiting.Clear();
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Old reminders may still come: {e.Message}");
        }
    }

    /// <summary>There is no way to put a number on an icon that works on every desktop.</summary>
    public void EnableBadging(bool enable) { }

    private void Watch(string round)
    {
        var program = Environment.ProcessPath!;
        // Whoever reads the game's output must not have to wait for this process as well.
        var start = new ProcessStartInfo(program) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            start.ArgumentList.Add(typeof(DesktopReminders).Assembly.Location);
        foreach (var word in (string[])[Option, file, round])
            start.ArgumentList.Add(word);
        using var watch = Process.Start(start);
    }
}
