namespace Shopvane;

/// <summary>The player is free again.</summary>
public class PopOnRailsAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => FTUEManager.SetOnRails(false);
}
