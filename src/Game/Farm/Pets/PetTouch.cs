namespace Shopvane;

/// <summary>A tap on a companion takes what it has found.</summary>
public class PetTouch : WQTouchBehavior
{
    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (!WQGameManager.VisitMode && gesture is WQTapEvent)
            Get<WalkPet>()?.setTouch();
        return true;
    }
}
