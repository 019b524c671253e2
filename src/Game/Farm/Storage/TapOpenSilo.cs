namespace Shopvane;

/// <summary>Shows what is in the silo at a tap.</summary>
public sealed class TapOpenSilo : WQTouchBehavior
{
    public override bool OnTap()
    {
        if (WQUIManager.Instance is not { } ui)
            return false;
        ui.OpenCustomDialog<StorageDialog>()?.SetCategoryByCategoryId(FarmStorageType.Silo);
        WQGameNotifications.RaiseOpenStorageUI(FarmStorageType.Silo);
        return true;
    }
}
