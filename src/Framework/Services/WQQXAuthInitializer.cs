using QX.Vdk;

namespace Shopvane;

/// <summary>
/// Signs this computer in at our services. The start waits a moment for them. If they can't be
/// reached, the game goes on without them, and tries again every few seconds.
/// </summary>
public sealed class WQQXAuthInitializer : Component
{
    private const float StartSeconds = 6f, SecondsBetweenTries = 3f;

    private bool isAsking;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer), typeof(WQNetStatus), typeof(WQVRuntime));

    /// <summary>Public, because the program adds a dependency to it.</summary>
    public IEnumerator StartupInitializer()
    {
        var end = Clock.RealTime + StartSeconds;
        CommonAuthenticate();
        while (isAsking && Clock.RealTime < end)
            yield return null;
        StartRoutine(PeriodicConnectivityUpdates());
    }

    private void CommonAuthenticate()
    {
        isAsking = true;
        if (DaduClientV2.Singleton.CurrentSessionObject is { } known)
            Welcome(known, null);
        else
            QXAuth.Authenticate(Welcome);
    }

    private void Welcome(QXUsersession? session, string? error)
    {
        isAsking = false;
        if (long.TryParse(session?.PlayerId, out var id))
            WQGameManager.PlayerID = id;
    }

    private IEnumerator PeriodicConnectivityUpdates()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenTries);
            if (!isAsking && DaduClientV2.Singleton.CurrentSessionObject is null && WQNetStatus.IsOnline())
                CommonAuthenticate();
        }
    }
}
