namespace Shopvane;

/// <summary>The farm's build store. It is not open yet.</summary>
public static class Market
{
    /// <summary>Shows a thing that can be built. Until the store opens, it says so.</summary>
    public static void OpenDialog(string itemId) => ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "BuildStore_Locked_Message") ?? "", 2f);
}
