/*
 * Ends the start at a dialog whose button quits the game, for a save that this version cannot
 * take.
 */
namespace Shopvane;

public partial class WQGameManager
{
    /// <summary>The player's save needs a newer game. This one stops here.</summary>
    private static IEnumerator ShowForcedUpgradeDialog(long version)
    {
        Log.Warning($"The save needs version {version}");
        var dialog = WQGenericMultifunctionDialog.OpenLocalized(
            "SystemMessage_ForceUpgrade_Title", "SystemMessage_ForceUpgrade_Description", "SystemMessage_Block_ButtonText");
        if (dialog != null)
            dialog.SetButtonCallbacks([App.Quit]).DismissOnFocusOutside = false;
        // Never finishing is the point: a coroutine that waits for this one cannot go on to load
        // the save.
        while (true)
            yield return null;
    }
}
