namespace Shopvane;

/// <summary>Opens what a notice leads to.</summary>
public static class NoticeOpenDialog
{
    public static void Open(string target)
    {
        switch (target)
        {
            case "siloUpgradeDialog":
                StorageUpgradeDialog.Open(FarmStorageType.Silo);
                break;
            case "barnUpgradeDialog":
                StorageUpgradeDialog.Open(FarmStorageType.Barn);
                break;
            case "orderBoard":
                DialogManager.forceOpenOrderBoard = true;
                MerchantBehavior.GetInstanceById("OrderBoard_01")?.OnTouch(new WQTapEvent(null));
                DialogManager.forceOpenOrderBoard = false;
                break;
            case "IAPMain":
                HudEntry.Find("Finch", HudPlace.Farm).Choose();
                break;
            case "dailyBonus":
                HudEntry.Find("Wheel", HudPlace.Market).Choose();
                break;
            case "sellingFlow":
                HudEntry.Find("Harbour", HudPlace.Farm).Choose();
                break;
            case "Alliances":
                AllianceManager.OpenManagerOrLockedDialog();
                break;
            case "Family":
                QXFamily.FamilyHelper.TryEnterFamily();
                break;
            default:
                WQUIManager.Instance?.OpenDialogByName(target);
                break;
        }
    }

    public static void OpenGiftCode(string code) => WQUIManager.Instance?.OpenCustomDialog<GiveActivationDialog>()?.ActivationInput.Text = code;
}
