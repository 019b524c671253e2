using System.ComponentModel;
using System.Diagnostics;

namespace Shopvane.Desktop;

/// <summary>Shows a notice on the desktop, with the tool that each system has for it.</summary>
internal static class DesktopNotice
{
    /// <summary>Reads the texts from environment variables, so that nothing in them can be run as a command.</summary>
    private const string Toast = """
        $manager = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $toast = $manager::GetTemplateContent([Windows.UI.Notifications.ToastTemplateType]::ToastText02)
        $lines = $toast.GetElementsByTagName('text')
        [void]$lines.Item(0).AppendChild($toast.CreateTextNode($env:NOTICE_TITLE))
        [void]$lines.Item(1).AppendChild($toast.CreateTextNode($env:NOTICE_TEXT))
        $notifier = $manager::CreateToastNotifier('{1AC14E77-02E7-4E5D-B744-2EB1AE5198B7}\WindowsPowerShell\v1.0\powershell.exe')
        $notifier.Show([Windows.UI.Notifications.ToastNotification]::new($toast))
        """;

    private const string Script = "on run texts\ndisplay notification (item 2 of texts) with title (item 1 of texts)\nend run";

    public static void Show(string title, string text)
    {
        var start = OperatingSystem.IsWindows() ? new ProcessStartInfo("powershell", ["-NoProfile", "-NonInteractive", "-Command", Toast])
            : OperatingSystem.IsMacOS() ? new ProcessStartInfo("osascript", ["-e", Script, title, text])
            : new ProcessStartInfo("notify-send", ["--app-name=Shopvane", "--", title, text]);
        start.Environment["NOTICE_TITLE"] = title;
        start.Environment["NOTICE_TEXT"] = text;
        start.CreateNoWindow = true;
        try
        {
            using var tool = Process.Start(start);
            tool?.WaitForExit(TimeSpan.FromSeconds(10));
        }
        catch (Win32Exception)
        {
            // This desktop shows no notices.
        }
    }
}
