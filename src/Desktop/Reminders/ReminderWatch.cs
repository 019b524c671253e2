using System.Diagnostics;

namespace Shopvane.Desktop;

/// <summary>
/// The process that waits for a reminder, shows it and ends. It is the system's own shell: a process of this program would keep the program's files in
/// use, and for days nobody could replace them with a new version. Reminders that are more than an hour late are left out, as they may speak of merchants
/// who have left while the computer slept.
/// </summary>
internal static class ReminderWatch
{
    /// <summary>The environment variable that names the file. Each reminder has three lines there: when it is due, its title and its text.</summary>
    private const string FileVariable = "REMINDERS";

    /// <summary>Its arguments are the command that shows a notice.</summary>
    private const string Shell = """
        while IFS= read -r due && IFS= read -r title && IFS= read -r text; do
            while [ -e "$REMINDERS" ] && [ "$(date +%s)" -lt "$due" ]; do sleep 10; done
            [ -e "$REMINDERS" ] || exit
            [ "$(date +%s)" -gt $((due + 3600)) ] || exec "$@" "$title" "$text"
        done < "$REMINDERS"
        """;

    /// <summary>Debian's GNOME and KDE come without notify-send, but all systems with systemd have busctl.</summary>
    private const string LinuxNotice = """
        notify-send --app-name=Shopvane -- "$1" "$2" || busctl --user call org.freedesktop.Notifications /org/freedesktop/Notifications \
            org.freedesktop.Notifications Notify -- 'susssasa{sv}i' Shopvane 0 '' "$1" "$2" 0 0 -1
        """;

    private const string MacNotice = "on run texts\ndisplay notification (item 2 of texts) with title (item 1 of texts)\nend run";

    /// <summary>For the PowerShell that is part of Windows. The notices are sent in its name, as Windows shows none of programs that it doesn't know.</summary>
    private const string PowerShell = """
        $null = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $null = [Windows.Data.Xml.Dom.XmlDocument, Windows.Data.Xml.Dom, ContentType = WindowsRuntime]
        $powerShell = '{1AC14E77-02E7-4E5D-B744-2EB1AE5198B7}\WindowsPowerShell\v1.0\powershell.exe'
        $lines = [IO.File]::ReadAllLines($env:REMINDERS)
        for ($i = 0; $i -lt $lines.Length; $i += 3) {
            while ([IO.File]::Exists($env:REMINDERS) -and [DateTimeOffset]::UtcNow.ToUnixTimeSeconds() -lt [long]$lines[$i]) { Start-Sleep 10 }
            if (-not [IO.File]::Exists($env:REMINDERS)) { exit }
            if ([DateTimeOffset]::UtcNow.ToUnixTimeSeconds() -gt [long]$lines[$i] + 3600) { continue }
            $texts = $lines[($i + 1), ($i + 2)] | ForEach-Object { [Security.SecurityElement]::Escape($_) }
            $toast = [Windows.Data.Xml.Dom.XmlDocument]::new()
            $toast.LoadXml('<toast><visual><binding template=''ToastGeneric''><text>{0}</text><text>{1}</text></binding></visual></toast>' -f $texts)
            $notifier = [Windows.UI.Notifications.ToastNotificationManager]::CreateToastNotifier($powerShell)
            $notifier.Show([Windows.UI.Notifications.ToastNotification]::new($toast))
            exit
        }
        """;

    public static void Start(string file)
    {
        // By a name alone, .NET would first look in the folder from which the game was started, where anything may lie.
        var powerShell = Path.Combine(Environment.SystemDirectory, @"WindowsPowerShell\v1.0\powershell.exe");
        var start = OperatingSystem.IsWindows() ? new ProcessStartInfo(powerShell, ["-NoProfile", "-NonInteractive", "-Command", PowerShell])
            : OperatingSystem.IsMacOS() ? new ProcessStartInfo("/bin/sh", ["-c", Shell, "sh", "osascript", "-e", MacNotice])
            : new ProcessStartInfo("/bin/sh", ["-c", Shell, "sh", "/bin/sh", "-c", LinuxNotice, "sh"]);
        start.Environment[FileVariable] = file;
        start.CreateNoWindow = true;
        // Otherwise, it would be in the folder of the game, which couldn't be deleted then.
        start.WorkingDirectory = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        // Whoever reads the game's output must not have to wait for this process as well.
        start.RedirectStandardInput = start.RedirectStandardOutput = start.RedirectStandardError = true;
        using var watch = Process.Start(start);
    }
}
