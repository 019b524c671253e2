namespace Shopvane;

/// <summary>Starts the client of our online services: whoever needs it waits for this.</summary>
public sealed class WQVDKInitializer : Component
{
    private const float SecondsBetweenSends = 45f;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQNetStatus));

    private IEnumerator StartupInitializer()
    {
        DaduClientV2.DaduRequestFlushInterval = SecondsBetweenSends;
        VDKComponent.Initialize();
        yield break;
    }
}
