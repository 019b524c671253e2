namespace Shopvane;

/// <summary>The sign by the road. A tap opens the alliance of the farm's owner.</summary>
public sealed class AllianceWelcomeSign : WQTouchBehavior
{
    public AllianceFlag flag;

    public override bool OnTap()
    {
        if (!WQGameManager.VisitMode)
            AllianceManager.OpenManagerOrLockedDialog();
        else if (flag.Alliance is { } alliance)
            AllianceManager.OpenManagerOrLockedDialog(alliance.Id);
        return true;
    }
}
