namespace Shopvane;

/// <summary>Stands in the start for the client of our online services: whoever needs it waits for this.</summary>
public sealed class WQVDKInitializer : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQNetStatus));

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
