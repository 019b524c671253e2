namespace Shopvane;

/// <summary>The silo shows what is in it.</summary>
public sealed class TapOpenSilo : WQTouchBehavior
{
    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent || WQUIManager.Instance is not { } ui)
            return false;
        ui.OpenCustomDialog<StorageDialog>()?.SetCategoryByCategoryId(FarmStorageType.Silo);
        WQGameNotifications.RaiseOpenStorageUI(FarmStorageType.Silo);
        return true;
    }
}
