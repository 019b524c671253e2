namespace Shopvane;

/// <summary>Raises the player's amount of an item to a minimum.</summary>
public class EnsureMinimumResource(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() =>
        InventoryHelper.SetItemMinimumTo(Data.param1 ?? "", Data.param2 ?? "", GetInt(Data.param3), "EnsureMinimumResourceAction");
}
