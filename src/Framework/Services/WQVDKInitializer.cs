using QX.Vdk;

namespace Shopvane;

/// <summary>Keeps the client of our online services running. Managers that need the client wait for this one.</summary>
public sealed class WQVDKInitializer : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQNetStatus));

    public override void Update() => DaduClientV2.Singleton.Update();

    public override void OnApplicationPause(bool paused)
    {
        if (paused)
            DaduClientV2.Singleton.SaveQueuedStatsToNonvolatileStorage();
    }

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
