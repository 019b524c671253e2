using System.Diagnostics;
using QX.Vdk;
using Shopvane.Engine;

namespace Shopvane.Desktop;

/// <summary>
/// Shows reminders while the game is closed or minimised. They lie in a file, and a small process of the same program waits for
/// them; it ends when the file changes, which is when the player is back.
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

    /// <summary>What is shown goes by itself.</summary>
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

    /// <summary>Desktops have no number on an icon that every system knows.</summary>
    public void EnableBadging(bool enable) { }

    private void Watch(string round)
    {
        var program = Environment.ProcessPath!;
        // Whoever reads the game's output must not wait for this one, too.
        var start = new ProcessStartInfo(program) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            start.ArgumentList.Add(typeof(DesktopReminders).Assembly.Location);
        foreach (var word in (string[])[Option, file, round])
            start.ArgumentList.Add(word);
        using var watch = Process.Start(start);
    }
}
