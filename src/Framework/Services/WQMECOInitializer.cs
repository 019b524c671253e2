namespace Shopvane;

/// <summary>The shop of virtual goods. It has no server yet.</summary>
public sealed class WQMECOInitializer : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQQXAuthInitializer), typeof(WQGameManager));

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
