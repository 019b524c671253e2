namespace Shopvane;

/// <summary>Keeps the arrow until the player has gone where it points, or the time is up. Until then the player may do other things.</summary>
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
