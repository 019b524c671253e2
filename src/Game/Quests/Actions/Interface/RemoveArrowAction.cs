namespace Shopvane;

/// <summary>The arrow has been seen.</summary>
public class RemoveArrowAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => BouncyArrow.RemoveArrow();
}
