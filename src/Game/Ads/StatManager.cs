using QX.Vdk;

namespace Shopvane;

/// <summary>Tells our services that the game was installed, opened, understood and closed.</summary>
public class StatManager : Component
{
    public override void Awake()
    {
        WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer));
        WQEngineNotifications.GameDidLoad += OnGameLoaded;
    }

    public override void OnDestroy() => WQEngineNotifications.GameDidLoad -= OnGameLoaded;

    public override void OnApplicationQuit() => QXInstalltracker.TrackAppClose();

    private static void OnGameLoaded()
    {
        QXTrack.LogInstall("desktop");
        QXTrack.LogVisit();
        QXInstalltracker.FirstLaunch();
        QXInstalltracker.TrackAppOpen();
    }

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
