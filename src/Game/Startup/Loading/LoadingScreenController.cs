using System.Globalization;

namespace Shopvane;

/// <summary>The loading screen: logo, a hint, the progress of the whole start, and on a very first run the start button.</summary>
public sealed class LoadingScreenController : Component
{
    private const int LastHint = 98;
    private const string Letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    private const string FirstKeyword = "********";

    /// <summary>New players only get this many of the first hints: the others mention things that open later.</summary>
    private const int HintsForNewcomers = 4;

    /// <summary>Whether the very first run shows the start button and waits for it.</summary>
    public bool needLogin;

    public Label? hintLabel;
    public Slider? progress;
    public Label? progressText;
    public string progressTextFormat = "{0}%";
    public Animation? LogoAnimationNode;
    public string LogoAnimationNameWhenLoaded = "";
    public float fadeToWhiteTime = 1.5f;
    public float fadeOutTime = 1.5f;

    /// <summary>The logos in Chinese, English, Japanese and Korean, in this order.</summary>
    public SceneObject[] arrObjLogo = [];

    /// <summary>Holds the logos of certain locales, each with a name that ends in the locale, and the background that they share.</summary>
    public SceneObject? LocLogo;
    public SceneObject? LocLogoBackground;

    /// <summary>The account name and password that a new player signs up with; both are filled in already.</summary>
    public TextField? inputID;
    public TextField? inputKeyword;

    /// <summary>A template that is instantiated together with this screen.</summary>
    public SceneObject? NewManager;

    public SceneObject? spinnerSun;
    public SceneObject[] loadingObjs = [];
    public SceneObject[] startgameObjs = [];

    private bool _updateProgress = true;
    private float valueShow, targetP;

    public static LoadingScreenController? instance { get; private set; }

    public override void Awake()
    {
        if (!needLogin)
        {
            WQBootstrap.FirstTimeGame = false;
            WQBootstrap.ToStartGame = true;
        }
        instance = this;
        WQSoundManager.PlaysTunesOnly = true;
        LoadingScreen.Tell(there: true);
        VLocManager.Install(VLocManager.DefaultLocale);
        ChooseLogo();
        ChooseLocalLogo(VLocManager.DefaultLocale);
        WQEngineNotifications.GameWillLoad += OnGameWillLoad;
        var services = new SceneObject("SDKLinkUI");
        services.Add<GameCenter>();
        if (NewManager != null)
            Instantiate(NewManager);
        SetUpSound();
    }

    public override void Start()
    {
        if (hintLabel != null)
            hintLabel.Key = RandomHint();
        var isFirst = WQBootstrap.FirstTimeGame;
        if (isFirst)
            FillRegistration();
        else
            WQBootstrap.ToStartGame = true;
        ShowStartButtons(isFirst);
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.GameWillLoad -= OnGameWillLoad;
        WQSoundManager.PlaysTunesOnly = false;
        LoadingScreen.Tell(there: false);
    }

    public override void Update()
    {
        if (_updateProgress)
            targetP = ScenesShare() * 0.5f + WQStartupManager.PercentProgress * 0.01f * 0.5f;
        for (var i = 0; i < Clock.Sixtieths; i++)
            valueShow = Maths.Lerp(valueShow, targetP, targetP * 0.2f + 0.1f);
        // The bar only ever comes closer to its target: without this jump it would stay at 99 %.
        if (MathF.Abs(targetP - valueShow) < 0.002f)
            valueShow = targetP;
        if (progress == null || progress.Value == valueShow)
            return;
        progress.Value = valueShow;
        progressText.Write(string.Format(CultureInfo.CurrentCulture, progressTextFormat, (int)(valueShow * 100f)));
    }

    /// <summary>Called by the start button of the very first run.</summary>
    [Callable]
    public void OnStartGame()
    {
        WQBootstrap.ToStartGame = true;
        ShowStartButtons(false);
        WQBootstrap.FirstTimeGame = false;
    }

    [Callable]
    public static void OnExit() => App.Quit();

    /// <summary>Moves the bar, unless the progress of the start does.</summary>
    public void UpdateProgress(float amt) => targetP = amt;

    /// <summary>Shows only the spinning sun while a server is asked.</summary>
    public void ShowWaiting(bool waits) => ShowParts(waits, bar: false);

    public void ShowProgress() => ShowParts(sun: false, bar: true);

    /// <summary>Keeps the music only on a screen that can wait for the start button.</summary>
    private void SetUpSound()
    {
        foreach (var source in Owner.Root.GetAllInChildren<AudioSource>(includeInactive: true).ToArray())
        {
            source.mute = Prefs.GetInt(GameSounds.kMuteMusic) == 1;
            if (WQBootstrap.ToStartGame)
                DestroyNow(source);
        }
    }

    private static float ScenesShare() => WQGameManager.Instance != null ? WQGameManager.Instance.getScenesLoadPorgress() : 0f;

    /// <summary>
    /// Picks one of the hints at random; they are numbered without gaps. Those of the package are counted, but the label shows the language table's.
    /// </summary>
    private static string RandomHint()
    {
        var keys = new List<string>();
        for (var i = 1; i <= LastHint; i++)
        {
            var key = $"Hint_{i:00}";
            if (!VLoc.Exists("BootstrapIntro", key))
                break;
            keys.Add(key);
        }
        return keys.Count == 0 ? "" : keys[Rng.Range(0, WQBootstrap.FirstTimeGame ? Math.Min(keys.Count, HintsForNewcomers) : keys.Count)];
    }

    private void ShowParts(bool sun, bool bar)
    {
        spinnerSun.Show(sun);
        hintLabel.Alive()?.Owner.Show(bar);
        progress.Alive()?.Owner.Show(bar);
    }

    private void ChooseLogo()
    {
        var chosen = LanguageMgr.Instance!.CurLanguageType switch
        {
            SystemLanguage.Chinese => 0,
            SystemLanguage.Japanese => 2,
            SystemLanguage.Korean => 3,
            _ => 1,
        };
        for (var i = 0; i < arrObjLogo.Length; i++)
            arrObjLogo[i].Active = i == Math.Min(chosen, arrObjLogo.Length - 1);
    }

    private void ChooseLocalLogo(string locale)
    {
        if (locale == "en_US" || LocLogo == null)
            return;
        SceneObject? chosen = null;
        foreach (var logo in LocLogo.Children)
            if (chosen is null && logo.Name.EndsWith(locale, StringComparison.Ordinal))
                chosen = logo;
        if (chosen is null)
            return;
        foreach (var logo in LocLogo.Children)
            logo.Active = logo == chosen || logo == LocLogoBackground;
    }

    private void FillRegistration()
    {
        if (inputID != null)
            inputID.Text = string.Concat(Enumerable.Range(0, inputID.maxLetters).Select(static _ => Letters[Rng.Range(0, Letters.Length)]));
        if (inputKeyword != null)
            inputKeyword.Text = FirstKeyword;
    }

    private void ShowStartButtons(bool shown)
    {
        foreach (var o in loadingObjs)
            o.Active = !shown;
        foreach (var o in startgameObjs)
            o.Active = shown;
    }

    private void OnGameWillLoad() => StartRoutine(Close());

    private IEnumerator Close()
    {
        // On a slow computer some scenes are still loading when the start-up routines are done.
        while (ScenesShare() < 1f)
            yield return null;
        targetP = 1f;
        _updateProgress = false;
        if (LogoAnimationNode != null)
            LogoAnimationNode.Play(LogoAnimationNameWhenLoaded);
        CameraFade.StartAlphaFade(Color.White, isFadeIn: false, fadeToWhiteTime, 1.5f, FadeOut);
    }

    private void FadeOut()
    {
        CameraFade.StartAlphaFade(Color.White, isFadeIn: true, fadeOutTime);
        if (CloudTransition.Instance != null)
            CloudTransition.Part();
        Destroy(Owner.Root);
    }
}
