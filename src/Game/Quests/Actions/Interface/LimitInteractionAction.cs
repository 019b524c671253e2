namespace Shopvane;

/// <summary>
/// Points a finger at one thing, and locks everything else until the player touches
/// it or the time is up. "any" accepts a touch anywhere, "none" no touch at all.
/// </summary>
public class LimitInteractionAction : WQProtoActionController
{
    private readonly int duration;

    /// <summary>Extra distance of the pointing finger from its target, in units of which the screen is 2 high.</summary>
    private readonly float offsetX, offsetY;

    private SceneObject? target;

    /// <summary>How old the sequence was when the time limit began.</summary>
    protected double startAge;

    public LimitInteractionAction(WQProtoAction data) : base(data)
    {
        duration = GetInt(data.param3);
        // Either the vertical offset alone, or both as "x,y".
        var offsets = (data.param4 ?? "").Split(',');
        offsetY = GetFloat(offsets.ElementAtOrDefault(1) ?? offsets[0]);
        offsetX = offsets.Length > 1 ? GetFloat(offsets[0]) : 0f;
    }

    private string Name => Data.param1 ?? "";

    private bool NeedsTarget => Name.ToLowerInvariant() is not ("any" or "none");

    public override void Start()
    {
        _hasStarted = true;
        if (WQGameManager.VisitMode)
            return;
        // A player who was quicker than the lesson has done it, or is on the way already, and must not be held back.
        if (CloudTransition.flag || !ConditionHolds)
        {
            _isComplete = true;
            return;
        }
        if (NeedsTarget)
        {
            target = LessonTarget.Find(Name);
            // If the player has opened a window meanwhile, it hides the target, and couldn't be closed.
            if (target == null || BouncyArrow.IsBehindWindow(target))
            {
                _isComplete = true;
                return;
            }
            var direction = Enum.TryParse<ArrowDirection>(Data.param5, out var way) ? way : ArrowDirection.Down;
            BouncyArrow.AttachArrow(target, direction, offsetY, offsetX, ArrowType.Finger);
            Spotlight.Show(target);
            FTUENotifDialog.OfferNext(false);
        }
        ForcedQuestFlowState.activateState();
        ForcedQuestFlowState.forcePhase(Data.param2, Name, duration);
        ForcedQuestFlowState.callback = OnInteractDelegate;
    }

    public override void Update()
    {
        if (NeedsTarget && target.Alive()?.ActiveInHierarchy != true || duration > 0 && Sequence.Age - startAge > duration)
            ForceComplete();
    }

    /// <summary>Ends the step without the player's touch, and the lesson goes on.</summary>
    public override void ForceComplete()
    {
        base.ForceComplete();
        if (ForcedQuestFlowState.callback == OnInteractDelegate)
            ForcedQuestFlowState.callback = null;
        if (_hasStarted)
            BouncyArrow.RemoveArrow();
        Spotlight.Hide();
    }

    private void OnInteractDelegate()
    {
        _isComplete = true;
        if (Data.param5 != "noDismiss")
            BouncyArrow.RemoveArrow();
        Spotlight.Hide();
    }
}
