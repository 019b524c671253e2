namespace Shopvane;

/// <summary>The client of our online services: whoever needs it waits for this. It has nothing to prepare yet.</summary>
public sealed class WQVDKInitializer : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQNetStatus));

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
