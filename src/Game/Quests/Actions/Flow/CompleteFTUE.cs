namespace Shopvane;

/// <summary>Ends the opening lessons.</summary>
public class CompleteFTUE(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => FTUEManager.CompleteFTUE();
}
