namespace Shopvane;

/// <summary>The player has at least so much of an item.</summary>
public class EnsureMinimumResource(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() =>
        InventoryHelper.SetItemMinimumTo(Data.param1 ?? "", Data.param2 ?? "", GetInt(Data.param3), "EnsureMinimumResourceAction");
}
