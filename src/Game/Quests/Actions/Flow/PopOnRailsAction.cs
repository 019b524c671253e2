namespace Shopvane;

/// <summary>Frees the player after <see cref="PushOnRailsAction"/>.</summary>
public class PopOnRailsAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => FTUEManager.SetOnRails(false);
}
