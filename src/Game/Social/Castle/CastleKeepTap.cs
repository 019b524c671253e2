namespace Shopvane;

/// <summary>The castle keep on the farm, where helpers from elsewhere meet.</summary>
public sealed class CastleKeepTap : WQTouchBehavior
{
    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent || WQGameManager.VisitMode)
            return false;
        CastleKeepDialog.Open();
        return true;
    }
}
