namespace Shopvane;

/// <summary>Shows the HUD again, or some of its elements.</summary>
public class ShowHUD(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => GameProtoActions.ToggleHUD(true, Data.param1);
}
