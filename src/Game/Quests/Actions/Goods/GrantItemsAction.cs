namespace Shopvane;

/// <summary>A present from a quest, given once for each item.</summary>
public class GrantItemsAction(WQProtoAction data) : InstantAction(data)
{
    /// <summary>The speaker in a window: the present flies out of their hands.</summary>
    private const string SpeakerFigure = "AnimController-Actor";

    /// <summary>Where the present falls when the data names no place.</summary>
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
        if (from == SpeakerFigure)
            Prizes.Give(item, amount, "GrantItemsAction", place + Hands);
        else
            WQUIManager.Instance?.SprayDoobersForResource(item, amount, 0, place, 0f);
    }
}
