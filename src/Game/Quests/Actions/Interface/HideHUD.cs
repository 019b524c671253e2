namespace Shopvane;

/// <summary>Only the place is to be seen.</summary>
public class HideHUD(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => GameProtoActions.ToggleHUD(false, null);
}
