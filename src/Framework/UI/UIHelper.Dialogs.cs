using QX.Vdk.VLocalization;

namespace Shopvane;

public static partial class UIHelper
{
    /// <summary>Keeps a dialog open until the player has chosen something in it.</summary>
    public static void DisableTapOutside(SceneObject dialogObject)
    {
        var dialog = dialogObject.Get<WQDialog>();
        if (dialog == null || dialog.dialogScrim == null)
            return;
        var dismiss = dialog.dialogScrim.Get<WQDismissDialogOnTap>();
        if (dismiss != null)
            dismiss.Dialog = null;
        var close = dialogObject.GetInChildren<WQButtonCloseDialog>(includeInactive: true);
        var button = close == null ? null : close.Get<Button>();
        if (button != null)
            button.Enabled = false;
    }

    public static void ShowNotEnoughCoinsDialog() =>
        WQGenericDialog.Open(VLoc.T("Dialogs", "NotEnoughCoinsTitle"), VLoc.T("Dialogs", "NotEnoughCoinsBody"), VLoc.T("App", "OK"), null);

    /// <param name="okCallback">Called after the button as well as after a tap outside.</param>
    public static void ShowNotEnoughCrownsDialog(string itemId, Action? okCallback = null)
    {
        var item = VLoc.TK("Item", itemId + "_name", "", 1);
        var body = VLoc.T2("Dialogs", "NotEnoughCrownsBody", "itemName", item, "currency", VLoc.TK("App", "Crown"));
        WQGenericDialog.Open(VLoc.T("Dialogs", "NotEnoughCrownsTitle"), body, VLoc.T("App", "OK"), okCallback, okCallback);
    }
}
