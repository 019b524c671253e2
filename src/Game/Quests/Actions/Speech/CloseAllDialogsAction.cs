namespace Shopvane;

public class CloseAllDialogsAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => WQUIManager.Instance?.CloseAllDialogs(immediately: false);
}
