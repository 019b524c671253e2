namespace Shopvane;

/// <summary>A message with one button, which the player must press.</summary>
public class ShowBasicDialogAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Start()
    {
        _hasStarted = true;
        WQGenericDialog.OpenLocalized(null, Data.param1, Data.param2, Done, Done);
    }

    private void Done() => _isComplete = true;
}
