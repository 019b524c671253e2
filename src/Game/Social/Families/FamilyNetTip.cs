namespace QXFamily;

/// <summary>
/// Asks the player to wait while the server answers. It takes every touch; when no answer comes in time, a tap beside it sends
/// it away.
/// </summary>
public class FamilyNetTip : Component
{
    private const string Template = "ui-prefabs-q2m/family/jz_NetTip";
    private const float TipSeconds = 1.5f;
    private const float AutoSeconds = 0.1f;

    /// <summary>Who gets an answer sooner has not waited.</summary>
    private const float UnseenSeconds = 0.4f;

    public SceneObject? spinnerSun;

    /// <summary>Seconds of patience that are left.</summary>
    public float timeTick = 10f;

    /// <summary>The operation whose answer is awaited; 0 for any.</summary>
    [Runtime]
    public uint request;

    /// <summary>Hears the number of each answer that somebody may wait for.</summary>
    [Runtime]
    public Action<int>? finishCallback;

    /// <summary>Called once when the patience is over.</summary>
    [Runtime]
    public Action? timeoutCallback;

    private Action? destroyCallback;
    private float timerDestroy, unseen = UnseenSeconds;
    private bool autoDestroy;

    /// <summary>The one opened last, while it is open.</summary>
    public static FamilyNetTip? instance { get; private set; }

    /// <summary>A tap beside it sends it away.</summary>
    private bool ClosesOnTap
    {
        set
        {
            if (Get<WQDialog>()?.dialogScrim.Alive()?.Get<WQDismissDialogOnTap>() is { } scrim)
                scrim.Enabled = value;
        }
    }

    public static void Open()
    {
        instance = WQUIManager.Instance?.OpenDialog(Assets.Load<WQDialog>(Template))?.Get<FamilyNetTip>();
        if (instance is { } tip)
            tip.ClosesOnTap = false;
    }

    /// <summary>Opens one that closes by itself at once, for answers that this computer gives.</summary>
    public static void Open(bool autoDestroy, Action callback)
    {
        Open();
        if (instance is not { } tip)
            callback();
        else
            (tip.autoDestroy, tip.destroyCallback) = (autoDestroy, callback);
    }

    public static void Close()
    {
        if (instance is { } tip)
        {
            // It still lives while it fades.
            tip.timeoutCallback = null;
            WQUIManager.CloseDialog(tip.Owner);
        }
        instance = null;
    }

    /// <summary>Tells something; an open notice leaves with the text.</summary>
    public static void ShowTip(string text)
    {
        var toaster = MarketTools.ShowMarketToaster(text, TipSeconds);
        if (instance is not { } tip)
            return;
        tip.unseen = 0f;
        tip.spinnerSun.Show(false);
        tip.ClosesOnTap = true;
        if (toaster == null)
            Close();
        else
            toaster.DismissComplete += () =>
            {
                if (tip == instance)
                    Close();
            };
    }

    public static void TellFailure() => ShowTip(GameText.Of("net_server_failed"));

    /// <summary>An answer has come. An operation that is done with it needs no time-out any more.</summary>
    public static void Report(int code, bool isDone = false)
    {
        if (instance is not { finishCallback: { } finish } tip || !FamilyHelper.IsAnswer(tip.request, code))
            return;
        if (isDone)
            tip.timeoutCallback = null;
        finish(code);
    }

    /// <summary>The answer that this notice was opened for.</summary>
    public static void Finish(int code)
    {
        var tip = instance;
        if (tip != null && !FamilyHelper.IsAnswer(tip.request, code))
            return;
        Report(code);
        // Whoever heard it may already wait for the next one.
        if (tip != null && tip == instance)
            Close();
    }

    public override void Update()
    {
        if (unseen > 0f && (unseen -= Clock.UnscaledDelta) <= 0f)
            spinnerSun.Show(true);
        if (timeTick >= 0f && (timeTick -= Clock.UnscaledDelta) < 0f)
        {
            ClosesOnTap = true;
            var timeout = timeoutCallback;
            timeoutCallback = null;
            timeout?.Invoke();
            // Another one was opened over it, and only that one is closed by others.
            if (!ReferenceEquals(instance, this))
                WQUIManager.CloseDialog(Owner);
        }
        if (autoDestroy && (timerDestroy += Clock.UnscaledDelta) >= AutoSeconds)
        {
            autoDestroy = false;
            Close();
        }
    }

    public override void OnDestroy()
    {
        if (!App.IsQuitting)
            destroyCallback?.Invoke();
    }
}
