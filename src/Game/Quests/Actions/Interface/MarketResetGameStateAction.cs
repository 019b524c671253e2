namespace Shopvane;

/// <summary>Unlocks the whole market again, and shows the HUD.</summary>
public class MarketResetGameStateAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        ForcedQuestFlowState.Leave();
        GameProtoActions.ToggleHUD(true, null);
    }
}
