namespace Shopvane;

/// <summary>Opens the barn's doors at a tap, and shows what is in it.</summary>
public sealed class TapOpenBarn : WQTouchBehavior
{
    private const string DOOR_ANIMATION = "doors_close_01";
    private const string DIALOG_ID = "Vault";

    public override void OnDestroy() => WQEngineNotifications.UICloseDialog -= HandleDialogClosed;

    public override bool OnTap()
    {
        if (WQUIManager.Instance is not { } ui)
            return false;
        MoveDoors(isOpening: true);
        WQGameNotifications.RaiseOpenStorageUI(FarmStorageType.Barn);
        PlayOnBarnEvent.RaiseBarnEvent(PlayOnBarnEvent.EventID.OpenBarn);
        ui.OpenCustomDialog<StorageDialog>()?.SetCategoryByCategoryId(FarmStorageType.Barn);
        WQEngineNotifications.UICloseDialog -= HandleDialogClosed;
        WQEngineNotifications.UICloseDialog += HandleDialogClosed;
        return true;
    }

    private void HandleDialogClosed(string dialogId)
    {
        if (dialogId != DIALOG_ID)
            return;
        WQEngineNotifications.UICloseDialog -= HandleDialogClosed;
        MoveDoors(isOpening: false);
        PlayOnBarnEvent.RaiseBarnEvent(PlayOnBarnEvent.EventID.CloseBarn);
    }

    private void MoveDoors(bool isOpening)
    {
        if (GetInChildren<Animation>() is not { } player || player[DOOR_ANIMATION] is not { } doors)
            return;
        (doors.Speed, doors.Time) = isOpening ? (-1f, doors.Length) : (1f, 0f);
        player.CrossFade(DOOR_ANIMATION, 0f);
    }
}
