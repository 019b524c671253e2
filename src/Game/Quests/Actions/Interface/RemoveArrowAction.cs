namespace Shopvane;

public class RemoveArrowAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => BouncyArrow.RemoveArrow();
}
