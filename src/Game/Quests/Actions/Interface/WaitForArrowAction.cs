namespace Shopvane;

/// <summary>
/// Keeps the arrow until the player has gone where it points, or has seen it for long enough. Until then the player may do other things: if a window
/// covers the arrow, something else needs it, or the player leaves for another place, it comes back afterwards.
/// </summary>
public class WaitForArrowAction(WQProtoAction data) : WQProtoActionController(data)
{
    private float secondsLeft = GetFloat(data.param1);
    private SceneObject? target;

    public override void Start()
    {
        _hasStarted = true;
        target = BouncyArrow.Target;
    }

    public override void Update()
    {
        if (target == null || BouncyArrow.Reached == target || secondsLeft <= 0f)
            ForceComplete();
        else if (BouncyArrow.Target == target)
            secondsLeft -= BouncyArrow.IsBehindWindow(target) ? 0f : Clock.Delta;
        else if (target.ActiveInHierarchy && !BouncyArrow.IsAttached() && !Attention.IsCovered && !Attention.IsOnShelfRound)
            BouncyArrow.AttachArrow(target, ArrowDirection.Down, 0f, 0f);
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        if (target != null)
            BouncyArrow.DetachArrow(target);
    }
}
