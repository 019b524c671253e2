namespace Shopvane;

/// <summary>What the game's menu holds.</summary>
public sealed class SettingsFeature : Feature
{
    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.Menu, 1, "Settings", "2699-fe0f", "ui_Settings") { Dialog = nameof(GameSettingsDialog) },
        new(HudGroup.Menu, 2, "Profile", "2699-fe0f", "Dialogs:Hud_NameAndClothes") { Dialog = nameof(RoleInfoEditor) },
        new(HudGroup.Menu, 3, "Code", "2699-fe0f", "Dialogs:GiftCode_Title")
        {
            IsThere = static () => GameSettingsDialog.TakesGiftCodes,
            Opens = static () => WQUIManager.Instance?.OpenDialogByName("GiftCode"),
        },
        new(HudGroup.Menu, 4, "Help", "2699-fe0f", "Dialogs:Hud_HelpAndKeys") { Dialog = nameof(HelpDialog) },
        new(HudGroup.Menu, 9, "Leave", "2699-fe0f", "Dialogs:Hud_Leave") { Row = "hud/menu-leave", Opens = GameHardwareManager.SaveAndLeave },
    ];

    public override void AddManagers(SceneObject managers) => managers.Add<WindowKeys>();
}
