namespace Shopvane;

/// <summary>Opens a dialog by its name, and goes on at once.</summary>
public class OpenDialogActionExtent(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => WQUIManager.Instance?.OpenDialogByName(Data.param1 ?? "");
}
