/*
 * Shows a bubble with the item's icon once the step is activated, and pays out the loot when it is
 * taken. Taps on the object and on the bubble both pass through TakeIfThereIsRoom, while CloseDown
 * goes straight to Take. Take then completes the step, which lets the next one begin.
 */
namespace Shopvane;

/// <summary>Something is ready, and a tap takes it.</summary>
public class ObjectTapStage : ObjectStage, IClosesDown
{
    private const string Chest = "TreasureChest_01";

    /// <summary>How high its bubble floats.</summary>
    public float YOffset = 32f;

    private WQGuitarPick? _guitarPick;

    /// <summary>Raised when the player has taken something. The items are null when a chest was found.</summary>
    public static event MillStage.CollectHandler? Collect;

    public override string saveName => "Tap";

    public override bool OnTap()
    {
        // Without room nothing is taken and the step stays active, but the tap still counts as
        // handled.
        TakeIfThereIsRoom();
        return true;
    }

    public override void OnDestroy() => RemoveBubble();

    /// <summary>
    /// Skips the check for room that a tap has to pass.
    /// </summary>
    public void CloseDown() => Take();

    protected override void OnActivated()
    {
        var icon = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>((ProtoData as IProtoTapCollectStage)?.lootItem ?? "")?.icon ?? "";
        _guitarPick = WQGuitarPickManager.Instance?.SpawnPick(Owner, YOffset, icon);
        if (_guitarPick != null)
            _guitarPick.ClickHandler += TakeIfThereIsRoom;
    }

    private void TakeIfThereIsRoom()
    {
        if (IsActive && LootTableManager.HasRoomFor((ProtoData as IProtoTapCollectStage)?.lootTableId))
            Take();
    }

    private void Take()
    {
        // CompleteStage clears IsActive, so a second call can't pay out again. Without a loot
        // table or its manager the step stays active and can be taken later.
        if (!IsActive || ProtoData is not IProtoTapCollectStage { lootTableId: { } table } record || LootTableManager.Instance is not { } loot)
            return;
        InventoryHelper.AddProgress(1);
        Dictionary<string, int>? found = null;
        if (record.lootItem == Chest)
            loot.SpawnTreasureChestAt(table, Owner.Position, Vector3.Zero)?.Promise();
        else
            found = loot.SpawnHarvestPackageAt(table, Owner.Position, isUILocation: false, 1);
        RemoveBubble();
        Collect?.Invoke(ProtoId, found);
        CompleteStage();
    }

    private void RemoveBubble()
    {
        if (_guitarPick != null)
            _guitarPick.Remove();
        _guitarPick = null;
    }
}
