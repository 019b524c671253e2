/*
 * Tells, by the launch status at the start, either that alliances are coming soon or which level
 * they need; whoever opens the dialog sets its title through SetTitleLocKey.
 */
namespace Shopvane;

/// <summary>From which level on there are alliances.</summary>
public class InnLockedDialog : Component
{
    public Label TitleLabel, LevelRequirementLabel;

    public void SetTitleLocKey(string locKey) => TitleLabel.Text = VLoc.T("Dialogs", locKey) ?? "";

    public override void Start() => LevelRequirementLabel.Text = AllianceManager.LaunchStatus == AllianceLaunchStatus.ShowComingSoonMessage
        ? VLoc.T("Dialogs", "AllianceCommon_ComingSoon") ?? ""
        : VLoc.T2("Dialogs", "InnDialog_Level", "level", AllianceManager.AllianceEligibilityLevel) ?? "";
}
