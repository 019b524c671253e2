using System.Globalization;

namespace Shopvane;

/// <summary>Names the player in crash reports, and frees memory when the computer runs out of it.</summary>
public sealed class CrashReportStartupComponent : Component
{
    private const float BytesPerMegabyte = 1048576f;

    /// <summary>Freeing memory takes a moment, so it isn't done all the time.</summary>
    private const double SecondsBetweenLooks = 300.0;

    private bool receivedMemoryWarning;
    private double nextLook = SecondsBetweenLooks;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer));

    public override void Update()
    {
        if (Clock.RealTime < nextLook)
            return;
        nextLook = Clock.RealTime + SecondsBetweenLooks;
        var memory = GC.GetGCMemoryInfo();
        if (memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes && memory.HighMemoryLoadThresholdBytes > 0)
            appDidReceiveMemoryWarning($"{memory.MemoryLoadBytes / BytesPerMegabyte:0} MB of the computer's memory are taken");
    }

    /// <summary>Call this when the computer's memory is nearly full. It is reported once, and some memory is freed each time.</summary>
    public void appDidReceiveMemoryWarning(string message)
    {
        if (!receivedMemoryWarning)
        {
            receivedMemoryWarning = true;
            var level = WQLevelManager.Instance is { } levels ? levels.Level.ToString(CultureInfo.InvariantCulture) : "NA";
            var device = DeviceInfo.Current;
            var megabytes = WQPlugin.GetMemoryResidentBytes() / BytesPerMegabyte;
            var text = string.Create(CultureInfo.InvariantCulture,
                $"Player level {level}, {megabytes} MB \"{device.Manufacturer}\" \"{device.Model}\" \"{device.OperatingSystem}\" {message}");
            Log.Warning(text);
            QXDebug.SplunkLogSampled(text, "MemoryWarning");
        }
        WQPlugin.AttemptToFreeMemory();
    }

    private IEnumerator StartupInitializer()
    {
        // The services have had no time to answer yet, so this is the player of the last session.
        if (QXUserKeyStore.Stored is { PlayerId: { Length: > 0 } player })
            WQCrashReporter.SetUsername(player);
        yield break;
    }
}
