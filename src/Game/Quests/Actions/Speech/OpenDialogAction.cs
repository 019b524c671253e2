namespace Shopvane;

/// <summary>Opens a dialog by its name and, with param2 "1", waits until a dialog closes.</summary>
public class OpenDialogAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = true;
        Open();
        if (GetBool(Data.param2))
            WQDialog.DialogClosing += OnDialogClosing;
        else
            _isComplete = true;
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        WQDialog.DialogClosing -= OnDialogClosing;
    }

    protected virtual void Open() => WQUIManager.Instance?.OpenDialogByName(Data.param1 ?? "");

    private void OnDialogClosing(SceneObject dialog, bool isSlide) => ForceComplete();
}
