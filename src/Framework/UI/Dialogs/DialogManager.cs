namespace Shopvane;

/// <summary>
/// Holds back the dialogs that features open on their own initiative: each opens only when
/// no other is open or waits before it, and its requirement is met.
/// </summary>
public class DialogManager : Component
{
    private readonly List<OpenAction> openActions = [];

    public float WaitDuration = 1f;

    public static DialogManager? Instance { get; private set; }

    /// <summary>Set while a dialog leads to the order board, which may then open although that dialog is still there.</summary>
    public static bool forceOpenOrderBoard { get; set; }

    public override void Attached()
    {
        if (GetType() == typeof(DialogManager))
            Instance = this;
    }

    public override void Start()
    {
        WQEngineNotifications.UICloseDialog += OnDialogClosed;
        StartRoutine(Retry());
    }

    public override void OnDestroy() => WQEngineNotifications.UICloseDialog -= OnDialogClosed;

    /// <summary>The design data's function "AllDialogClosed".</summary>
    public static object AllDialogClosed(object?[] args)
    {
        ProtoExpression.CheckArgCount("AllDialogClosed", args);
        return Instance == null || !Instance.AnyQueuedDialogs();
    }

    /// <summary>Runs the callback as soon as no dialog is open or waiting, which may be right now.</summary>
    /// <param name="callback">Opens a dialog.</param>
    /// <param name="requirements">Checked before a waiting callback runs.</param>
    public void Add(Action callback, Func<bool>? requirements = null)
    {
        if (AnyQueuedDialogs())
            openActions.Add(new OpenAction(callback, requirements));
        else
            callback();
    }

    public bool AnyQueuedDialogs() => openActions.Count > 0 || WQUIManager.Instance?.AnyOpenDialogs() == true;

    /// <summary>Opens a dialog now or not at all: null while another one is open or waiting.</summary>
    public SceneObject? OpenDialog(WQDialog? template) => AnyQueuedDialogs() && !forceOpenOrderBoard ? null : WQUIManager.Instance?.OpenDialog(template);

    public T? OpenCustomDialog<T>() where T : Component => AnyQueuedDialogs() ? null : WQUIManager.Instance?.OpenCustomDialog<T>();

    private void OnDialogClosed(string dialogId) => AttemptOpen();

    private IEnumerator Retry()
    {
        while (true)
        {
            AttemptOpen();
            yield return Wait.Seconds(WaitDuration);
        }
    }

    private void AttemptOpen()
    {
        while (openActions.Count > 0 && WQUIManager.Instance?.AnyOpenDialogs() != true)
        {
            if (openActions.Find(static a => a.requirements is null || a.requirements()) is not { } next)
                return;
            openActions.Remove(next);
            next.callback();
        }
    }

    private sealed class OpenAction(Action callback, Func<bool>? requirements)
    {
        public readonly Action callback = callback;
        public readonly Func<bool>? requirements = requirements;
    }
}
