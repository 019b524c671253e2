namespace Shopvane;

/// <summary>Clears the view.</summary>
public class CloseAllDialogsAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => WQUIManager.Instance?.CloseAllDialogs(false);
}
