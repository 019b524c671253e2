namespace Shopvane;

public partial class AllianceManager
{
    /// <summary>The flag that tells whether the player has read what alliances are.</summary>
    public const string SeenIntro = "SeenAllianceIntro";

    /// <summary>The only way into the window of alliances. A player who comes for the first time reads what alliances are.</summary>
    /// <param name="guildId">The alliance to be shown; null for the player's own, or the list.</param>
    public static void OpenManagerOrLockedDialog(string? guildId = null)
    {
        if (!IsUnlocked)
            ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "Alliances_Locked", "level", AllianceEligibilityLevel) ?? "");
        else if (InventoryHelper.GetFlag(SeenIntro) != 1)
        {
            InventoryHelper.SetFlag(SeenIntro, 1);
            // This state brings the first knight, who belongs to nobody and shows what knights are good for.
            if (!HasRebuiltEmbassy)
                CurrentAllianceFlowState = AllianceFlowState.RebuiltEmbassy;
            WQGenericDialog.OpenLocalized("Embassy_Title", "AllianceIntro_Body", "Alliances_LookAround", static () => AllianceV2ManagerDialog.Open());
        }
        else if (guildId is null)
            AllianceV2ManagerDialog.Open();
        else
            AllianceInfo.GetInfoFromServer(guildId, static (_, alliance) => AllianceV2ManagerDialog.Open(alliance));
    }
}
