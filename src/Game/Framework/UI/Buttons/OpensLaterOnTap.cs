namespace Shopvane;

/// <summary>A tap on this thing in the world tells what one will do with it later.</summary>
public class OpensLaterOnTap : WQTouchBehavior
{
    /// <summary>As in <see cref="OpensLater.Tell"/>.</summary>
    public string feature = "", picture = "";

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent || WQGameManager.VisitMode)
            return false;
        OpensLater.Tell(feature, picture);
        return true;
    }
}
