namespace Shopvane;

/// <summary>Where a knight on loan rests. A tap tells how to get one.</summary>
public class HayBale : WQTouchBehavior
{
    private const float NoticeSeconds = 5f;

    public SceneObject FarmHand_Position;

    public override bool OnTap()
    {
        ToasterHelper.ShowInfoToaster(
            VLoc.T("Dialogs", AllianceManager.IsUnlocked && AllianceManager.InAlliance ? "HayBale_Request" : "HayBale_Join") ?? "", NoticeSeconds);
        return true;
    }
}
