namespace Shopvane;

/// <summary>Clouds that close over the screen while one place gives way to another. The component sits on the UI root, the clouds below it.</summary>
public sealed class CloudTransition : Component
{
    private const float LoadingTextDelay = 0.8f;
    private const float Rounding = 0.0001f;

    /// <summary>How near the camera comes to a friend's house, as a share of its greatest distance, and how fast.</summary>
    private const float ArrivalDistance = 0.7f, ArrivalSpeed = 0.6f;

    /// <summary>What the camera shows first on a friend's farm.</summary>
    private static readonly Vector3 FriendsHouse = new(-150f, 0f, -20f);

    public Animation yun;
    public SceneObject? loadingText;

    private int closings;

    /// <summary>Called once after the next closing, and once after the next opening.</summary>
    public static Action? YunShowCallback, YunDispearCallback;

    public static CloudTransition? Instance { get; private set; }

    /// <summary>Whether the clouds cover the screen: true from the start of a closing until the next opening.</summary>
    public static bool flag { get; private set; }

    /// <summary>Whether the clouds are closed or still moving.</summary>
    public static bool IsSeen => flag || Instance?.IsPlaying == true;

    public bool IsPlaying => yun.Owner.Active && yun.IsPlaying();

    public override void Attached() => Instance = this;

    /// <summary>Closes the clouds.</summary>
    /// <param name="delay">Seconds until the callback, which brings in the next place.</param>
    public static void yunShow(bool isShowLoadingText, Action? yunShowCallback, float delay = 1f)
    {
        flag = true;
        YunShowCallback = yunShowCallback;
        Instance!.Close(isShowLoadingText, delay);
    }

    /// <summary>Opens the clouds. If they are closed again in the meantime, they stay closed, and the callback is never called.</summary>
    /// <param name="delay">Seconds until the clouds are gone.</param>
    /// <param name="yunDispearCallback">Called when the clouds are gone.</param>
    /// <param name="isMoveCamera">Whether the camera flies to the house on a friend's farm.</param>
    public static void yunDispear(float delay, Action? yunDispearCallback = null, bool isMoveCamera = false)
    {
        flag = false;
        YunDispearCallback = yunDispearCallback;
        Instance!.Open("yun-animation1", delay);
        if (isMoveCamera && WQGameManager.VisitMode && WQRtsCameraController.Instance is { } camera)
            WQRtsCameraController.FocusCameraAt(FriendsHouse, ArrivalDistance * camera.maxPerspectiveDistance, null, ArrivalSpeed);
    }

    /// <summary>Goes from one place to another behind clouds. Windows that are still open belong to the old place, and don't come along.</summary>
    public static void Travel(Action arrive)
    {
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        Cover(arrive);
    }

    /// <summary>Closes the clouds, changes the place behind them, and opens them again.</summary>
    public static void Cover(Action change)
    {
        if (Instance == null)
        {
            change();
            return;
        }
        yunShow(isShowLoadingText: false, () =>
        {
            try
            {
                change();
            }
            finally
            {
                // A place can't open if the game was moved or updated while it runs. The player must still be able to go elsewhere.
                yunDispear(1f);
            }
        });
    }

    /// <summary>Opens the clouds for the first time, when the game has loaded.</summary>
    public static void Part() => Instance!.Open("yun-animation2", null);

    private void Close(bool isShowLoadingText, float delay)
    {
        closings++;
        // A tooltip of the old place would otherwise hang over the new one.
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

    /// <summary>Frees memory before the clouds open. That stops the picture for a moment, and so does the next frame, which loads pictures again.</summary>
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

    /// <summary>Waits in real time: the clouds also move while the game's time stands still.</summary>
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
