namespace Shopvane;

/// <summary>The sign by the road. It leads to the alliance of whoever lives here.</summary>
public sealed class AllianceWelcomeSign : WQTouchBehavior
{
    public AllianceFlag flag;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        if (!WQGameManager.VisitMode)
            AllianceManager.OpenManagerOrLockedDialog();
        else if (flag.Alliance is { } alliance)
            AllianceManager.OpenManagerOrLockedDialog(alliance.Id);
        return true;
    }
}
