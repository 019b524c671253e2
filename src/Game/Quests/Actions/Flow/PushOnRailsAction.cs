namespace Shopvane;

/// <summary>From here on the player can only do what is shown.</summary>
public class PushOnRailsAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        FTUEManager.SetOnRails(true);
        BouncyArrow.RemoveArrow();
    }
}
