namespace Shopvane;

/// <summary>A notice with a button that does something. It leaves when a dialog opens.</summary>
public class GenericActionToaster : TimedToaster
{
    [Authored]
    private Label? _descriptionLabel;

    [Authored]
    private Label? _actionLabel;

    [Runtime]
    public Action? callback;

    public GenericActionToaster() => dismissTimeout = 3f;

    public string Description
    {
        get => _descriptionLabel.Alive()?.Text ?? "";
        set => _descriptionLabel.Write(value);
    }

    public string ActionText
    {
        get => _actionLabel.Alive()?.Text ?? "";
        set => _actionLabel.Write(value);
    }

    public override void Awake()
    {
        base.Awake();
        WQDialog.DialogFinishOpening += OnDialogOpened;
    }

    public override void OnDestroy() => WQDialog.DialogFinishOpening -= OnDialogOpened;

    [Callable]
    public void OnButtonClick()
    {
        callback?.Invoke();
        Leave();
    }

    private void OnDialogOpened() => Toaster.Alive()?.Dismiss();
}
