namespace Shopvane;

/// <summary>
/// The first thing that runs: it shows the loading screen, loads the newest content, waits for the publisher's switches and
/// brings in the scene with the game's managers.
/// </summary>
public sealed partial class WQBootstrap : Component
{
    private const string FirstTimeKey = "FirstTimeGame";
    private const string FirstScreensKey = "FirstTimeScreens";
    private const float SecondsBetweenLooks = 1f;

    /// <summary>The loading screen. Its controller says when the game may go on.</summary>
    public SceneObject? LoadingPrefab;

    /// <summary>Shown once, before anything else, to a new player.</summary>
    public SceneObject? FirstTimeLoadingPrefab;

    private SceneObject? loadingScreen;
    private NetFailureDialog? failure;
    private bool isSaveInReach;

    public static WQBootstrap? Instance { get; private set; }

    /// <summary>Set once the loading screen lets the game begin.</summary>
    public static bool ToStartGame { get; set; }

    /// <summary>Whether nobody has started a game on this computer yet.</summary>
    public static bool FirstTimeGame
    {
        get => Prefs.GetInt(FirstTimeKey, 1) == 1;
        set
        {
            Prefs.SetInt(FirstTimeKey, value ? 1 : 0);
            Prefs.Save();
        }
    }

    /// <summary>Whether the screens for new players have been shown.</summary>
    public static bool KnowsFirstScreens
    {
        get => Prefs.GetInt(FirstScreensKey) == 1;
        set
        {
            Prefs.SetInt(FirstScreensKey, value ? 1 : 0);
            Prefs.Save();
        }
    }

    /// <summary>Loads the scene "Globals" and ends this one. Late answers of servers may call it again: then nothing happens.</summary>
    public static void StartLoadGlobal() => Instance?.HandOver();

    public override void Attached() => Instance = this;

    public override void Awake()
    {
        WQTimers.SetMilestone("WQBootstrap");
        isSaveInReach = SavedPreferences.Restore();
    }

    public override void Start() => StartRoutine(Run());

    private IEnumerator Run()
    {
        ToStartGame = false;
        if (!isSaveInReach)
            yield return AwaitSave();
        yield return StartLoadingScreens();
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
        if (Assets.Bundles.Count > 0)
            LanguageConfManager.Instance?.ReadAgain();
        WaitForSwitches();
    }

    /// <summary>Waits until the saved game can be read, as on a network that is just coming back, and begins again.</summary>
    private static IEnumerator AwaitSave()
    {
        FolderWait.Show();
        Task look;
        do
        {
            yield return Wait.RealSeconds(SecondsBetweenLooks);
            look = Task.Run(static () => new WQBlobIO().ReadGame());
            yield return Background.Wait(look);
        }
        while (look.IsFaulted);
        // Chats, for example, may have been out of reach as well.
        WQGameManager.Reload(isAnew: true);
        while (true)
            yield return null;
    }

    private void WaitForSwitches()
    {
        StopRoutines();
        ShowWaiting(true);
        StartRoutine(SocketTimeout());
        StartRoutine(ReadyLoadGlobal());
    }

    private IEnumerator ReadyLoadGlobal()
    {
        while (GameCenter.Instance == null || !GameCenter.Instance.gotParamPacks)
            yield return null;
        StopRoutines();
        if (failure != null)
            Destroy(failure.Owner);
        CheckVersion();
    }

    /// <summary>
    /// Goes on with the last switches if the publisher is silent for a while. Only a new player has to wait. Time that the computer sleeps doesn't count:
    /// no answer could come meanwhile.
    /// </summary>
    private IEnumerator SocketTimeout()
    {
        yield return Wait.Seconds(GlobalConfigSingleton.config.bootTimeConst);
        QxLog.Info("The publisher's switches did not come in time");
        if (GameCenter.Instance.Alive()?.TakeLastSwitches() != true)
            TellSilence(Retry);
    }

    /// <summary>Waits for the saved game that the server keeps. Its answer continues the start; without one the player can ask again.</summary>
    [Callable]
    private IEnumerator GetData()
    {
        yield return Wait.RealSeconds(GlobalConfigSingleton.config.bootTimeConst);
        QxLog.Info("The player's saved game did not come in time");
        TellSilence(() =>
        {
            ShowWaiting(true);
            StartRoutine(GetData());
            SavedGameFromServer.Ask();
        });
    }

    /// <summary>Shows a new player the first screens, and ends when all of them are done.</summary>
    [Callable]
    private IEnumerator StartLoadingScreens()
    {
        if (FirstTimeLoadingPrefab == null || !QXCharactor.IsFirstTime || KnowsFirstScreens)
            yield break;
        var save = new WQBlobIO();
        yield return Background.Wait(Task.Run(save.ReadGame));
        // Its owner is no new player, and has to be told about it first.
        if (save.IsLost)
            yield break;
        KnowsFirstScreens = true;
        var left = 0;
        foreach (var phase in Instantiate(FirstTimeLoadingPrefab).GetAll<IBootstrapPhaseFinished>())
        {
            left++;
            phase.Finished += () => left--;
        }
        while (left > 0)
            yield return null;
    }

    /// <summary>Says that no answer came, and lets the player try again. A late answer is still welcome.</summary>
    private void TellSilence(Action retry)
    {
        ShowWaiting(false);
        failure = Show<NetFailureDialog>("uiprefabfolder/NetFailureDialog");
        failure.OnOK = retry;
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
        LoadingScreenController.instance?.ShowProgress();
        Scenes.AddOverFrames("Globals");
        WQTimers.SetMilestone("WQBootstrap Globals");
        Destroy(Owner);
        WQTimers.SetMilestone("WQBootstrap Done");
    }

    private static void ShowWaiting(bool waits) => LoadingScreenController.instance?.ShowWaiting(waits);

    /// <summary>Opens a dialog on the loading screen: nothing else can show dialogs yet.</summary>
    private T Show<T>(string template) where T : Component =>
        Instantiate(Assets.Load<SceneObject>(template)!, loadingScreen).Get<T>()!;
}
