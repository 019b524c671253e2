namespace Shopvane;

/// <summary>Slides the whole HUD out of the way.</summary>
public class HideHUD(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => GameProtoActions.ToggleHUD(false, null);
}
