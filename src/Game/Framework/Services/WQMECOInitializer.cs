namespace Shopvane;

/// <summary>Opens the shop of virtual goods as soon as the player is signed in and online. The start never waits for that.</summary>
public sealed class WQMECOInitializer : Component
{
    private const float SecondsBetweenChecks = 3f;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQQXAuthInitializer), typeof(WQGameManager));

    private IEnumerator StartupInitializer()
    {
        StartRoutine(PeriodicCheckAndStartMECO());
        yield break;
    }

    private static IEnumerator PeriodicCheckAndStartMECO()
    {
        while (DaduClientV2.CurrentSessionObject is null || WQGameManager.PlayerID == 0 || !WQNetStatus.IsOnline())
            yield return Wait.Seconds(SecondsBetweenChecks);
        GameMECOManager.Singleton.InitializeAndStartupMECO();
    }
}
