namespace Shopvane;

/// <summary>Stands in the start for the shop of virtual goods, which opens only online.</summary>
public sealed class WQMECOInitializer : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQQXAuthInitializer), typeof(WQGameManager));

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
