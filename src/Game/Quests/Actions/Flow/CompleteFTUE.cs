namespace Shopvane;

/// <summary>The opening lessons are over.</summary>
public class CompleteFTUE(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => FTUEManager.CompleteFTUE();
}
