namespace Shopvane;

/// <summary>
/// Keeps the arrow until the player has gone where it points, the time is up, or the lesson's requirements no longer hold: the player may have spent
/// the coins. Until then the player may do other things. If the player leaves for another place, the arrow stays behind, and the time only goes on afterwards.
/// </summary>
public class WaitForArrowAction(WQProtoAction data) : WQProtoActionController(data)
{
    private float secondsLeft = GetFloat(data.param1);
    private SceneObject? target;
    private bool isLeft;

    private bool IsUseful => WQQuestManager.Instance?.GetQuest(Sequence.questID)?.requirements.EvaluateOrDefault(true) != false;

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
        if (target == null || BouncyArrow.Target != target || secondsLeft <= 0f || !IsUseful)
            ForceComplete();
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        if (target != null)
            BouncyArrow.DetachArrow(target);
    }
}
