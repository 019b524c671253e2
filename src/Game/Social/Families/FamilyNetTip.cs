namespace QXFamily;

/// <summary>Asks the player to wait for the server, and takes every touch. When no answer has come in time, a tap beside the notice closes it.</summary>
public class FamilyNetTip : Component
{
    private const string Template = "ui-prefabs-q2m/family/jz_NetTip";
    private const float TipSeconds = 1.5f;
    private const float AutoSeconds = 0.1f;

    /// <summary>For this long the notice shows nothing: a quick answer needs none.</summary>
    private const float UnseenSeconds = 0.4f;

    public SceneObject? spinnerSun;

    /// <summary>Seconds left until the request has failed.</summary>
    public float timeTick = 10f;

    /// <summary>The operation whose answer is awaited; 0 for any.</summary>
    [Runtime]
    public uint request;

    /// <summary>Called with the number of each answer to the request.</summary>
    [Runtime]
    public Action<int>? finishCallback;

    /// <summary>Called once when no answer has come in time.</summary>
    [Runtime]
    public Action? timeoutCallback;

    private Action? destroyCallback;
    private float timerDestroy, unseen = UnseenSeconds;
    private bool autoDestroy;

    /// <summary>The notice that was opened last, while it is open.</summary>
    public static FamilyNetTip? instance { get; private set; }

    /// <summary>Whether a tap beside the notice closes it.</summary>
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

    /// <summary>Opens a notice that closes by itself after a moment, for answers that this computer gives.</summary>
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
            // The notice still exists while it fades out.
            tip.timeoutCallback = null;
            WQUIManager.CloseDialog(tip.Owner);
        }
        instance = null;
    }

    /// <summary>Shows a text to the player. An open notice closes together with it.</summary>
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

    /// <summary>Passes on an answer to whoever waits for it. If that completes the operation, the notice can't time out any more.</summary>
    public static void Report(int code, bool isDone = false)
    {
        if (instance is not { finishCallback: { } finish } tip || !FamilyHelper.IsAnswer(tip.request, code))
            return;
        if (isDone)
            tip.timeoutCallback = null;
        finish(code);
    }

    /// <summary>Passes on an answer, and closes the notice that was opened for it.</summary>
    public static void Finish(int code)
    {
        var tip = instance;
        if (tip != null && !FamilyHelper.IsAnswer(tip.request, code))
            return;
        Report(code);
        // The callback may already have opened a notice for the next request.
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
            // Another notice was opened over this one, and only the newest is closed by others.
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
