namespace Shopvane;

/// <summary>The market answers every touch again.</summary>
public class MarketResetGameStateAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        ForcedQuestFlowState.Leave();
        GameProtoActions.ToggleHUD(true, null);
    }
}
