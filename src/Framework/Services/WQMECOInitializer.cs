using QX.Vdk;

namespace Shopvane;

/// <summary>Tells the online shop when it can begin: the player is signed in, the game is loaded, and there is a network.</summary>
public sealed class WQMECOInitializer : Component
{
    private const float SecondsBetweenLooks = 3f;

    public static event Action? SessionIsReady;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQQXAuthInitializer), typeof(WQGameManager));

    /// <summary>The start doesn't wait for all this.</summary>
    private IEnumerator StartupInitializer()
    {
        StartRoutine(PeriodicCheckAndStartMECO());
        yield break;
    }

    private static IEnumerator PeriodicCheckAndStartMECO()
    {
        while (DaduClientV2.Singleton.CurrentSessionObject is null
            || WQGameManager.PlayerID == 0
            || !WQNetStatus.IsOnline()
            || !WQEntityChunkManager.AllEntitiesLoaded)
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        SessionIsReady?.Invoke();
    }
}
