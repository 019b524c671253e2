using QX.Vdk;

namespace Shopvane;

/// <summary>
/// Tells our services when the game was installed, opened and closed, and when its lessons were done. What features
/// count is kept for developers, and goes nowhere.
/// </summary>
public sealed partial class StatManager : SavedComponent
{
    private const long NoSession = -62_135_596_800_000;

    private long lastSessionStart = NoSession;
    private int sessionCountToday = 1;
    private OrderedDictionary<string, int> currencyPurchased = [];

    public static StatManager? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer));
        WQEngineNotifications.GameDidLoad += OnGameLoaded;
        WQGameNotifications.FTUEComplete += QXInstalltracker.FTUEComplete;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.GameDidLoad -= OnGameLoaded;
        WQGameNotifications.FTUEComplete -= QXInstalltracker.FTUEComplete;
    }

    public override void OnApplicationQuit() => QXInstalltracker.TrackAppClose();

    /// <summary>Other editions of the game use these values. Here they are only kept.</summary>
    protected override void Exchange(SavedFields fields)
    {
        lastSessionStart = fields.Value("ssdt", lastSessionStart, NoSession);
        sessionCountToday = fields.Value("sc", sessionCountToday, 1);
        currencyPurchased = fields.Counts("currencyPurchased", currencyPurchased);
    }

    private static void OnGameLoaded()
    {
        QXTrack.LogInstall("desktop");
        QXTrack.LogVisit();
        QXInstalltracker.FirstLaunch();
        QXInstalltracker.AdNetworkConfirmDownload();
        QXInstalltracker.TrackAppOpen();
        // Told again at each start, as the last answer may have got lost.
        if (FTUEManager.IsFTUEComplete())
            QXInstalltracker.FTUEComplete();
    }

    private IEnumerator StartupInitializer()
    {
        yield break;
    }
}
