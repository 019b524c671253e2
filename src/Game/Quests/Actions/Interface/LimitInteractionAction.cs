namespace Shopvane;

/// <summary>
/// A finger shows one thing, and the player can touch nothing else until it is touched or the time is up. "any" takes a touch
/// anywhere, "none" no touch at all.
/// </summary>
public class LimitInteractionAction : WQProtoActionController
{
    private readonly int duration;

    /// <summary>How far from the thing the finger points, where the screen is 2 high.</summary>
    private readonly float offsetX, offsetY;

    private SceneObject? target;

    /// <summary>Waits are counted from here.</summary>
    protected double startTime = Clock.Time;

    public LimitInteractionAction(WQProtoAction data) : base(data)
    {
        duration = GetInt(data.param3);
        // The height alone, or both with a comma between.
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
        // Whoever was quicker than the lesson has done it, or is on his way already, and must not be held back.
        if (CloudTransition.flag || !Data.expression.EvaluateOrDefault(true))
        {
            _isComplete = true;
            return;
        }
        if (NeedsTarget)
        {
            target = LessonTarget.Find(Name);
            // A window that the player has opened meanwhile would have to be closed first, and couldn't be.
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
        if (NeedsTarget && target.Alive()?.ActiveInHierarchy != true || duration > 0 && Clock.Time - startTime > duration)
            ForceComplete();
    }

    /// <summary>The lesson goes on without the player.</summary>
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
