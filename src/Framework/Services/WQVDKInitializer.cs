using QX.Vdk;

namespace Shopvane;

/// <summary>Lets the client of our online services do its work; whoever needs it waits for this.</summary>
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
