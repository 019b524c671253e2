using System.Globalization;

namespace Shopvane;

/// <summary>Names the player in crash reports, and makes room when the system runs out of memory.</summary>
public sealed class CrashReportStartupComponent : Component
{
    private const float BytesPerMegabyte = 1048576f;

    private bool receivedMemoryWarning;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer));

    /// <summary>The system calls it by name.</summary>
    [Callable]
    public void appDidReceiveMemoryWarning(string message)
    {
        if (!receivedMemoryWarning)
        {
            receivedMemoryWarning = true;
            var level = WQLevelManager.Instance is { } levels ? levels.Level.ToString(CultureInfo.InvariantCulture) : "NA";
            var device = DeviceInfo.Current;
            Log.Warning(string.Create(CultureInfo.InvariantCulture,
                $"Player level {level}, {WQPlugin.GetMemoryResidentBytes() / BytesPerMegabyte} MB \"{device.Manufacturer}\" \"{device.Model}\" \"{device.OperatingSystem}\" {message}"));
        }
        WQPlugin.AttemptToFreeMemory();
    }

    private IEnumerator StartupInitializer()
    {
        if (DaduClientV2.Singleton.CurrentSessionObject is { PlayerId.Length: > 0 } session)
            WQCrashReporter.SetUsername(session.PlayerId);
        yield break;
    }
}
