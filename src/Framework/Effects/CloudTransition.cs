namespace Shopvane;

/// <summary>Clouds that close over the screen while one place gives way to another. It stands on the UI root; the clouds are below.</summary>
public sealed class CloudTransition : Component
{
    private const float LoadingTextDelay = 0.8f;
    private const float Rounding = 0.0001f;

    /// <summary>How near the camera comes, as a share of its greatest distance, and how fast.</summary>
    private const float ArrivalDistance = 0.7f, ArrivalSpeed = 0.6f;

    /// <summary>Where whoever comes to a friend's farm looks first.</summary>
    private static readonly Vector3 FriendsHouse = new(-150f, 0f, -20f);

    public Animation yun;
    public SceneObject? loadingText;

    private int closings;

    public static CloudTransition? Instance { get; private set; }

    /// <summary>From the start of a closing until the next opening: the clouds cover the screen.</summary>
    public static bool flag { get; private set; }

    /// <summary>Run once after the next closing and the next opening.</summary>
    public static Action? YunShowCallback, YunDispearCallback;

    /// <summary>Closed, or on their way.</summary>
    public static bool IsSeen => flag || Instance?.IsPlaying == true;

    public bool IsPlaying => yun.Owner.Active && yun.IsPlaying();

    public override void Attached() => Instance = this;

    /// <summary>Closes the clouds.</summary>
    /// <param name="delay">Seconds until the callback, which brings the next place in.</param>
    public static void yunShow(bool isShowLoadingText, Action? yunShowCallback, float delay = 1f)
    {
        flag = true;
        YunShowCallback = yunShowCallback;
        Instance!.Close(isShowLoadingText, delay);
    }

    /// <summary>Opens them again. A new closing in the meantime keeps the clouds, and the callback never runs.</summary>
    /// <param name="delay">Seconds until it is done.</param>
    /// <param name="yunDispearCallback">Called then.</param>
    /// <param name="isMoveCamera">On a friend's farm the camera flies to the house.</param>
    public static void yunDispear(float delay, Action? yunDispearCallback = null, bool isMoveCamera = false)
    {
        flag = false;
        YunDispearCallback = yunDispearCallback;
        Instance!.Open("yun-animation1", delay);
        if (isMoveCamera && WQGameManager.VisitMode && WQRtsCameraController.Instance is { } camera)
            WQRtsCameraController.FocusCameraAt(FriendsHouse, ArrivalDistance * camera.maxPerspectiveDistance, null, ArrivalSpeed);
    }

    /// <summary>Closes the clouds, lets one place give way to another behind them, and opens them again.</summary>
    public static void Cover(Action change)
    {
        if (Instance == null)
        {
            change();
            return;
        }
        yunShow(false, () =>
        {
            change();
            yunDispear(1f);
        });
    }

    /// <summary>The clouds part for the first time, when the game has loaded.</summary>
    public static void Part() => Instance!.Open("yun-animation2", null);

    private void Close(bool isShowLoadingText, float delay)
    {
        closings++;
        // What a button of the old place says would hang over the new one.
        WQTooltip.DismissAllTooltips();
        yun.Owner.Active = true;
        yun.Play("yun-animation0");
        WQEngineNotifications.RaiseSound("sndClouds");
        if (isShowLoadingText)
            Routines.Run(Owner, ShowLoadingText(closings));
        Routines.Run(Owner, After(delay, static () => Run(ref YunShowCallback)));
    }

    private void Open(string clip, float? delay)
    {
        yun.Owner.Active = true;
        yun.Play(clip);
        loadingText.Show(false);
        Routines.Run(Owner, PartWhenClean(yun[clip], delay));
    }

    /// <summary>Tidying up stops the picture for a moment, and so does the next frame, which reads pictures anew: the clouds still cover it.</summary>
    private IEnumerator PartWhenClean(ClipState? clip, float? delay)
    {
        clip?.Speed = 0f;
        App.FreeMemory();
        yield return Wait.Frames(2);
        clip?.Speed = 1f;
        if (!flag)
            WQEngineNotifications.RaiseSound("sndClouds");
        yield return After(delay ?? clip?.Length ?? 0f, Disactive);
    }

    private IEnumerator ShowLoadingText(int closing)
    {
        yield return Wait.RealSeconds(LoadingTextDelay);
        if (flag && closing == closings && loadingText != null)
            loadingText.Active = true;
    }

    /// <summary>The clouds go on while the game's time stands still, and wait for them does as well.</summary>
    private static IEnumerator After(float seconds, Action action)
    {
        do
            yield return null;
        while ((seconds -= Clock.UnscaledDelta) > Rounding);
        action();
    }

    private void Disactive()
    {
        if (flag)
            return;
        yun.Owner.Active = false;
        Run(ref YunDispearCallback);
    }

    private static void Run(ref Action? callback)
    {
        var action = callback;
        callback = null;
        action?.Invoke();
    }
}
