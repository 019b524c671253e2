/*
 * Checks with real processes which notices DesktopReminders shows, and when. The constructor puts
 * scripts named like the system's tools at the front of PATH: one prints the time from a file, the
 * others write down the notices they are given. A test queues reminders, schedules them, moves the
 * time with Pass and compares the notices in AssertShown. PATH belongs to the whole process, so
 * Dispose puts the old one back.
 */
using QX.Vdk;
using Shopvane.Desktop;

namespace Shopvane.RemindersTests;

public sealed class DesktopRemindersTests : GameTest
{
    private const int Hour = 3600;

    private readonly PlayerFolder player = new();
    private readonly string? path = Environment.GetEnvironmentVariable("PATH");
    private readonly DesktopReminders reminders = new();
    private readonly string tools, date, shown;

    /// <summary>Replaces the system's tools: the date is the test's, and notices are written to a file.</summary>
    public DesktopRemindersTests()
    {
        tools = Directory.CreateDirectory(Path.Combine(player.Outer, "tools")).FullName;
        Clock.TimeZone = TimeZoneInfo.Utc;
        (date, shown) = (Path.Combine(tools, "now"), Path.Combine(tools, "shown"));
        // AssertShown reads this file even if no notice ever comes, so it has to exist.
        File.WriteAllText(shown, "");
        // Moves nothing, but writes the first date file.
        Pass(0);
        AddTool("date", $"cat '{date}'");
        // Whatever time is asked for, this waits 20 milliseconds. The full path keeps the script
        // from finding and starting itself.
        AddTool("sleep", "exec /bin/sleep 0.02");
        // Stands for a download of this name, which must not be taken for the system's shell.
        AddTool("sh", $"echo 'a program of this name' >> '{shown}'");
        // The last two arguments are title and text, whatever options precede them: of five,
        // "shift 3" leaves these two.
        foreach (var name in (string[])["notify-send", "osascript"])
            AddTool(name, $"shift $(($# - 2)); printf '%s: %s\\n' \"$1\" \"$2\" >> '{shown}'");
        Environment.SetEnvironmentVariable("PATH", tools + Path.PathSeparator + path);
    }

    public override void Dispose()
    {
        reminders.CancelAll();
        Environment.SetEnvironmentVariable("PATH", path);
        player.Dispose();
        base.Dispose();
    }

    [Fact]
    public void OneReminderComesEachTimeThePlayerLeaves()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "PowerShell shows them there");
        const string Odd = """ "Milk" 'n' $(exit) `exit` \n %s; 面包""";
        Queue(2 * Hour, "later");
        Queue(Hour, Odd + "\nis ready");
        // Only the second is due after an hour, with its line break shown as a space. "later"
        // would come due together with "again" below, so its absence there shows that CancelAll
        // dropped it.
        Queue(-Hour, "long ago");
        reminders.Schedule();
        Pass(Hour);
        AssertShown($"Shopvane: {Odd} is ready");

        // The player comes back twice, and leaves again at once.
        foreach (var text in (string[])["forgotten", "again"])
        {
            reminders.CancelAll();
            Queue(Hour, text);
            reminders.Schedule();
        }
        Pass(Hour);
        AssertShown($"Shopvane: {Odd} is ready", "Shopvane: again");
        // Time for the other processes to show what they should have forgotten.
        Thread.Sleep(300);
        AssertShown($"Shopvane: {Odd} is ready", "Shopvane: again");
    }

    [Fact]
    public void WhatIsReadyAtNightIsToldInTheMorningIfItIsStillTrue()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "PowerShell shows them there");
        // Of use until hour 19, while "ripe" is until hour 64. Nothing may come by hour 24, and at
        // hour 25 only "ripe" still holds.
        Queue(15 * Hour, "a merchant has come", hoursOfUse: 4);
        Queue(16 * Hour, "ripe");
        reminders.Schedule();
        Pass(24 * Hour);
        // AssertShown doesn't wait when it expects nothing, so a wrong notice gets its time here.
        Thread.Sleep(300);
        AssertShown();
        Pass(Hour);
        AssertShown("Shopvane: ripe");
    }

    [Fact]
    public void RemindersOfTheTimeInWhichTheComputerSleptDoNotComeWhenItWakes()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "PowerShell shows them there");
        Queue(Hour, "asleep");
        Queue(4 * Hour, "asleep again");
        Queue(8 * Hour, "awake");
        Pass(2 * Hour);
        // Schedule runs with the clock set back, while the date file already stands at hour 2,
        // past the first reminder.
        Clock.Behind = TimeSpan.FromHours(2);
        reminders.Schedule();
        Clock.Behind = default;
        // Leaps from hour 2 to 7, over the reminder of hour 4. The next step lands exactly on hour
        // 8.
        Pass(5 * Hour);
        Pass(Hour);
        AssertShown("Shopvane: awake");
    }

    [Fact]
    public void RemindersAlsoComeOnDesktopsWithoutNotifySend()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems have tools of their own");
        // 127 is a shell's status for a command that it can't find.
        AddTool("notify-send", "exit 127");
        AddTool("busctl", $"shift $(($# - 5)); printf '%s: %s\\n' \"$1\" \"$2\" >> '{shown}'");
        Queue(Hour, "ripe");
        reminders.Schedule();
        Pass(Hour);
        AssertShown("Shopvane: ripe");
    }

    private void Queue(int seconds, string text, int hoursOfUse = 48) => reminders.Queue(new OrderedMap
    {
        ["firedateunixts"] = $"{Clock.UnixNow + seconds}", ["alertTitle"] = "Shopvane", ["alertBody"] = text,
        ["userInfo"] = new OrderedMap { ["lastTime"] = Clock.UnixNow + seconds + hoursOfUse * Hour },
    });

    private void Pass(int seconds)
    {
        Now.Advance(seconds);
        AtomicFile.Write(date, System.Text.Encoding.UTF8.GetBytes($"{Clock.UnixNow}"));
    }

    private void AssertShown(params string[] notices)
    {
        // Running out of time isn't an error here: the comparison below then fails and shows what
        // is missing.
        SpinWait.SpinUntil(() => File.ReadAllLines(shown).Length >= notices.Length, TimeSpan.FromSeconds(20));
        Assert.Equal(notices, File.ReadAllLines(shown));
    }

    private void AddTool(string name, string script)
    {
        var file = Path.Combine(tools, name);
        File.WriteAllText(file, "#!/bin/sh\n" + script);
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserExecute);
    }
}
