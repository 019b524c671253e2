namespace Shopvane;

/// <summary>A tap brings on one of its stages, such as a dive.</summary>
public class TapStage : WQTouchBehavior
{
    public AnimStageController stages;
    public AnimStageState stage;

    /// <summary>Where it may be called away from.</summary>
    public AnimStageState rest;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        if (stages.IsIn(rest))
            stages.GoTo(stage);
        return true;
    }
}
