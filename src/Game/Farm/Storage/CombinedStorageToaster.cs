namespace Shopvane;

/// <summary>A notice with barn and silo, of which only one has changed. When that is nearly full, the notice says what helps and leads to the goods.</summary>
public class CombinedStorageToaster : Component
{
    /// <summary>How long the player may read and tap a hint.</summary>
    private const float HintSeconds = 4f;

    public StorageToaster? BarnToaster;
    public StorageToaster? SiloToaster;

    /// <summary>The hint below the meters, with room for a line.</summary>
    public SceneObject? hint;

    public Label? hintText;

    private FarmStorageType changed;

    public override void Awake() => WQEngineNotifications.UIOpenDialog += MakeRoom;

    public override void OnDestroy() => WQEngineNotifications.UIOpenDialog -= MakeRoom;

    public void Setup(FarmStorageType type, int start, int end)
    {
        MeterOf(type)?.Setup(start, end);
        ShowHint(type);
    }

    public void UpdateTweenValue(FarmStorageType type, int start, int end)
    {
        ShowHint(type);
        MeterOf(type)?.UpdateTweenValue(start, end);
    }

    [Callable]
    public void OnHintClick()
    {
        WQToaster.DismissAllToasters();
        WQUIManager.Instance?.OpenCustomDialog<StorageDialog>()?.SetCategoryByCategoryId(changed);
    }

    /// <summary>Removes the notice when a window opens, as it would cover a workshop's queue.</summary>
    private void MakeRoom(string dialogId) => Get<WQToaster>().Alive()?.Dismiss();

    private void ShowHint(FarmStorageType type)
    {
        changed = type;
        if (!FarmStorageManager.IsNearlyFull(type) || MeterOf(type) is not { } meter)
            return;
        meter.delayBeforeDismiss = HintSeconds;
        hint.Show(true);
        var isFull = FarmStorageManager.GetTotalItemsCount(type) >= FarmStorageManager.CurrentItemLimit(type);
        hintText.Write(VLoc.T("Dialogs", $"Storage_{type}{(isFull ? "Full" : "Hint")}"));
    }

    private StorageToaster? MeterOf(FarmStorageType type) => type switch
    {
        FarmStorageType.Barn => BarnToaster.Alive(),
        FarmStorageType.Silo => SiloToaster.Alive(),
        _ => null,
    };
}
