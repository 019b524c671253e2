namespace Shopvane;

/// <summary>A present of a quest, once for each item.</summary>
public class GrantItemsAction(WQProtoAction data) : InstantAction(data)
{
    /// <summary>Where it falls when nothing is named.</summary>
    private static readonly Vector3 Somewhere = new(2205f, 0f, 1305f);

    protected override void Perform()
    {
        var (item, amount) = (Data.param1 ?? "", GetInt(Data.param2));
        var flag = Data.param4 + item;
        if (InventoryHelper.GetFlag(flag) != 0)
            return;
        InventoryHelper.SetFlag(flag, 1);
        if (Data.param5 == "hide")
        {
            InventoryHelper.Currency?.Add(item, amount, "GrantItemsAction");
            return;
        }
        var place = GameActionUtils.FindObjectByName(Data.param3 ?? "").Alive()?.Position ?? Somewhere;
        WQUIManager.Instance?.SprayDoobersForResource(item, amount, 1, place, 0f);
    }
}
