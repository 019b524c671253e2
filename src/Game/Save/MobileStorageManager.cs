namespace Shopvane;

/// <summary>Storage at our services. Saves live on this computer so far.</summary>
public class MobileStorageManager : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer), typeof(WQQXAuthInitializer));

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
