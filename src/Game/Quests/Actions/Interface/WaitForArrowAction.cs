namespace Shopvane;

/// <summary>
/// Keeps the arrow until the player has gone where it points, or the time is up. Until then the player may do other things. If the player leaves for
/// another place, the arrow stays behind, and the time only goes on afterwards.
/// </summary>
public class WaitForArrowAction(WQProtoAction data) : WQProtoActionController(data)
{
    private float secondsLeft = GetFloat(data.param1);
    private SceneObject? target;
    private bool isLeft;

    public override void Start()
    {
        _hasStarted = true;
        target = BouncyArrow.Target;
    }

    public override void Update()
    {
        if (target.Alive() is { ActiveInHierarchy: false })
        {
            isLeft = true;
            return;
        }
        if (isLeft)
            BouncyArrow.AttachArrow(target, ArrowDirection.Down, 0f, 0f);
        isLeft = false;
        secondsLeft -= Clock.Delta;
        if (target == null || BouncyArrow.Target != target || secondsLeft <= 0f)
            ForceComplete();
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        if (target != null)
            BouncyArrow.DetachArrow(target);
    }
}
