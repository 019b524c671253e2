/*
 * A tap brings out the tool for the parent object, because that one outlives the step and its
 * StagesManager forwards OnInteract to the current step. OnInteract then charges the tool's cost
 * and completes the step, which starts the next one.
 */
namespace Shopvane;

/// <summary>Waits until the player uses the right tool.</summary>
public class ObjectToolInteractStage : ObjectStage, IToolInteractDelegate
{
    /// <summary>Raised when a tap brought out the tool.</summary>
    public static event Action<IProtoToolInteractStage>? ObjectToolTap;

    /// <summary>Raised when the tool was used and paid for.</summary>
    public static event Action<IProtoToolInteractStage>? ObjectToolCompleteTap;

    public override string saveName => "ToolInteract";

    private IProtoToolInteractStage? Record => ProtoData as IProtoToolInteractStage;

    public override bool OnTap()
    {
        if (Record is not { costType: { } tool } record || Owner.Parent is not { } producer)
            return false;
        ToolInteractController.Instance?.EnterInteractionMode(tool, record.costAmount, producer, highlight: true, MillStage.Opertion_Type.DEFAULT);
        ObjectToolTap?.Invoke(record);
        return true;
    }

    public bool OnInteract(string tool)
    {
        // A wrong tool or an inactive step costs nothing and still returns true; false is kept for
        // a cost that couldn't be paid.
        if (!IsActive || Record is not { } record || tool != record.costType)
            return true;
        KeyValuePair<string, int>[] cost = [KeyValuePair.Create(tool, record.costAmount)];
        // The order matters: Check tells the player what is missing, without a gem offer as buy is
        // null, and only when it passes is anything deducted.
        if (InventoryHelper.Currency is not { } purse
            || !MissingItems.Check(purse, cost, null)
            || !InventoryHelper.DeductRequirements(cost, purse, "ToolInteract"))
            return false;
        ObjectToolCompleteTap?.Invoke(record);
        InventoryHelper.AddProgress(1);
        CompleteStage();
        return true;
    }
}
