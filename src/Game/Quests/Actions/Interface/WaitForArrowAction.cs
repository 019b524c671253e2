namespace Shopvane;

/// <summary>The arrow waits until the player has gone where it points, or the time is up. He may do something else first.</summary>
public class WaitForArrowAction(WQProtoAction data) : WQProtoActionController(data)
{
    private readonly float seconds = GetFloat(data.param1);
    private SceneObject? target;
    private double startTime;

    public override void Start()
    {
        _hasStarted = true;
        (target, startTime) = (BouncyArrow.Target, Clock.Time);
    }

    public override void Update()
    {
        if (target.Alive()?.ActiveInHierarchy != true || BouncyArrow.Target != target || Clock.Time - startTime > seconds)
            ForceComplete();
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        if (target != null)
            BouncyArrow.DetachArrow(target);
    }
}
