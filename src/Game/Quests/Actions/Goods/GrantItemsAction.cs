namespace Shopvane;

/// <summary>A present of a quest, once for each item.</summary>
public class GrantItemsAction(WQProtoAction data) : InstantAction(data)
{
    /// <summary>Somebody in a window, out of whose hands it flies.</summary>
    private const string Actor = "AnimController-Actor";

    /// <summary>Where it falls when nothing is named.</summary>
    private static readonly Vector3 Somewhere = new(2205f, 0f, 1305f);

    private static readonly Vector3 Hands = new(0.25f, 0.25f, 0f);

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
        var from = Data.param3 ?? "";
        var place = LandExpansionManager.Instance?.GetLandExpansion(from)?.position ?? GameActionUtils.FindObjectByName(from).Alive()?.Position ?? Somewhere;
        if (from == Actor)
            Prizes.Give(item, amount, "GrantItemsAction", place + Hands);
        else
            WQUIManager.Instance?.SprayDoobersForResource(item, amount, 0, place, 0f);
    }
}
