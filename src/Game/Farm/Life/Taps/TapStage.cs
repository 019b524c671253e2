namespace Shopvane;

/// <summary>Starts a stage of its object when tapped, such as a dive.</summary>
public class TapStage : WQTouchBehavior
{
    public AnimStageController stages;
    public AnimStageState stage;

    /// <summary>The stage that a tap may interrupt.</summary>
    public AnimStageState rest;

    public override bool OnTap()
    {
        if (stages.IsIn(rest))
            stages.GoTo(stage);
        return true;
    }
}
