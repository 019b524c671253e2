namespace Shopvane;

/// <summary>A message for those who write lessons, which isn't translated.</summary>
public class ShowDebugDialogAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = true;
        WQGenericDialog.Open("", Data.param1, "Yes!", Done, Done);
    }

    private void Done() => _isComplete = true;
}
