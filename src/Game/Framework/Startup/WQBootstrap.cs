namespace Shopvane;

/// <summary>
/// The first thing that runs: it shows the loading screen, loads the newest content, waits for the publisher's switches and
/// brings in the scene with the game's managers.
/// </summary>
public sealed class WQBootstrap : Component
{
    private const string FirstTimeKey = "FirstTimeGame";

    /// <summary>Made at the start; its controller says when the game may go on.</summary>
    public SceneObject? LoadingPrefab;

    private SceneObject? loadingScreen;

    public static WQBootstrap? Instance { get; private set; }

    /// <summary>The loading screen lets the game begin.</summary>
    public static bool ToStartGame { get; set; }

    /// <summary>Nobody has played here yet.</summary>
    public static bool FirstTimeGame
    {
        get => Prefs.GetInt(FirstTimeKey, 1) == 1;
        set
        {
            Prefs.SetInt(FirstTimeKey, value ? 1 : 0);
            Prefs.Save();
        }
    }

    /// <summary>Hands over to the scene "Globals". Late answers of servers may call it again: then nothing happens.</summary>
    public static void StartLoadGlobal()
    {
        if (Instance != null)
            Instance.HandOver();
    }

    public override void Attached() => Instance = this;

    public override void Awake() => WQTimers.SetMilestone("WQBootstrap");

    public override void Start() => StartRoutine(Run());

    public override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    private IEnumerator Run()
    {
        ToStartGame = false;
        if (LoadingPrefab != null)
            loadingScreen = Instantiate(LoadingPrefab);
        else
            ToStartGame = true;
        while (!ToStartGame)
            yield return null;
        WQTimers.SetMilestone("WQBootstrap DLC Start");
        bool? loaded = null;
        WQAssetManager.LoadDownloadedContent(success => loaded = success);
        while (loaded is null)
            yield return null;
        WQTimers.SetMilestone("WQBootstrap DLC Done");
        if (loaded.Value)
            WQAssetManager.DlcEnabled = true;
        WaitForSwitches();
    }

    private void WaitForSwitches()
    {
        ShowWaiting(true);
        StartRoutine(SocketTimeout());
        StartRoutine(ReadyLoadGlobal());
    }

    private IEnumerator ReadyLoadGlobal()
    {
        while (GameCenter.Instance == null || !GameCenter.Instance.gotParamPacks)
            yield return null;
        StopRoutines();
        CheckVersion();
    }

    private IEnumerator SocketTimeout()
    {
        yield return Wait.RealSeconds(GlobalConfigSingleton.config.bootTimeConst);
        QxLog.Info("The publisher's switches did not come in time");
        ShowWaiting(false);
        StopRoutines();
        Show<NetFailureDialog>("uiprefabfolder/NetFailureDialog").OnOK = Retry;
    }

    private void Retry()
    {
        var center = GameCenter.Instance;
        if (center != null)
        {
            if (!center.CheckStatus())
                center.InitAPIT();
            else if (!center.gotParamPacks)
                center.GetPackList();
        }
        WaitForSwitches();
    }

    private void CheckVersion()
    {
        if (GameCenter.Instance!.HollarinLoad != "0")
        {
            HandOver();
            return;
        }
        ShowWaiting(false);
        Show<VersionFailureDialog>("uiprefabfolder/VersionFailureDialog").OnOK = App.Quit;
    }

    private void HandOver()
    {
        StopRoutines();
        Instance = null;
        if (LoadingScreenController.instance != null)
            LoadingScreenController.instance.ShowProgress();
        Scenes.AddOverFrames("Globals");
        WQTimers.SetMilestone("WQBootstrap Globals");
        Destroy(Owner);
        WQTimers.SetMilestone("WQBootstrap Done");
    }

    private static void ShowWaiting(bool waits)
    {
        if (LoadingScreenController.instance != null)
            LoadingScreenController.instance.ShowWaiting(waits);
    }

    /// <summary>Dialogs of the start stand on the loading screen: nothing else can show them yet.</summary>
    private T Show<T>(string template) where T : Component =>
        Instantiate(Assets.Load<SceneObject>(template)!, loadingScreen).Get<T>()!;
}
