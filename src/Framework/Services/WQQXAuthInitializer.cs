using QX.Vdk;

namespace Shopvane;

/// <summary>Stands in the start for signing in. Signing in itself is the social networks' matter.</summary>
public sealed class WQQXAuthInitializer : Component
{
    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer), typeof(WQNetStatus), typeof(WQVRuntime));

    /// <summary>The composition root adds a dependency to it.</summary>
    public IEnumerator StartupInitializer()
    {
        if (long.TryParse(DaduClientV2.Singleton.CurrentSessionObject?.PlayerId, out var id))
            WQGameManager.PlayerID = id;
        yield break;
    }
}
