namespace Shopvane;

/// <summary>Debris as one step of something larger, whose owner hands it taps and tools and hears when it is gone.</summary>
public class ObstacleStage : Component
{
    private const float MissingToolSeconds = 3f;

    /// <summary>Shown until the debris is cleared.</summary>
    public SceneObject? currentVisual;

    public SceneObject? transitionEffects;
    public float transitionLength = 1f;

    private ProtoObstacles? _protoData;
    private Action? _completionCallback;
    private bool _active;

    /// <summary>Raised when the tool has done its work. The argument is always null.</summary>
    public static event Action<IProtoToolInteractStage?>? ObstacleStageCompleteTap;

    private ProtoObstacles? Record => _protoData ??= Get<WQDataScript>()?.Data as ProtoObstacles;

    public static void ObstacleStageCompleteTapped() => ObstacleStageCompleteTap?.Invoke(null);

    public void ActivateStage(Action completionCallback) => (_completionCallback, _active) = (completionCallback, true);

    public bool OnTap(WQTapEvent gesture)
    {
        if (Record is { costType: { } tool } record && Owner.Parent is { } whole)
            ToolInteractController.Instance?.EnterInteractionMode(tool, record.costAmount, whole, highlight: true, MillStage.Opertion_Type.DEFAULT);
        return true;
    }

    /// <summary>Clears the debris with this tool. False when the player lacks the tools or the room.</summary>
    public bool OnClear(string tool)
    {
        if (!_active || Record is not { } record || tool != record.costType)
            return true;
        KeyValuePair<string, int>[] cost = [KeyValuePair.Create(tool, record.costAmount)];
        if (InventoryHelper.Currency is not { } purse)
            return false;
        if (!InventoryHelper.CheckItems(cost, purse))
        {
            if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(tool) is { } item)
                ToasterHelper.ShowInfoToaster(item.GetItemDescription() ?? "", MissingToolSeconds, customIcon: item.icon ?? "");
            return false;
        }
        if (!LootTableManager.HasRoomFor(record.lootTableId) || !InventoryHelper.DeductRequirements(cost, purse, "ObstacleStage.OnClear"))
            return false;
        ObstacleStageCompleteTapped();
        InventoryHelper.AddProgress(1);
        CompleteStage(record);
        return true;
    }

    private void CompleteStage(ProtoObstacles record)
    {
        _active = false;
        currentVisual.Show(false);
        transitionEffects.Show(true);
        Routines.Run(Owner, End(record, Owner.ActiveInHierarchy ? transitionLength : 0f));
    }

    private IEnumerator End(ProtoObstacles record, float seconds)
    {
        yield return Wait.Seconds(seconds);
        LootTableManager.Instance?.SpawnDoobersAt(record.lootTableId ?? "", Owner.Position, 0f, 1);
        _completionCallback?.Invoke();
        Destroy(Owner);
    }
}
