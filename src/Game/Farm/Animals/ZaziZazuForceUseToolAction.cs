namespace Shopvane;

/// <summary>The lesson in which one small animal is carried to another: nothing else can be touched until they have met.</summary>
public sealed class ZaziZazuForceUseToolAction(WQProtoAction data) : WQProtoActionController(data)
{
    public const string Lesson = "QST_FTUE_Rangeland_04";

    private static ZaziZazuForceUseToolAction? running;

    public override void Start()
    {
        _hasStarted = true;
        if (ZaziZazu.Instance is not { } farm)
        {
            _isComplete = true;
            return;
        }
        running = this;
        ForcedQuestFlowState.activateState();
        ForcedQuestFlowState.forcePhase("drag", farm.animalsParent.Name, 0);
    }

    /// <summary>Whoever closes the little farm is not held.</summary>
    public override void Update()
    {
        if (ZaziZazu.Instance == null)
            ForceComplete();
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        running = null;
    }

    /// <summary>The animal was let go.</summary>
    /// <param name="hasMet">Otherwise the player is told once more.</param>
    public static void End(bool hasMet)
    {
        if (running is not { } action)
            return;
        if (hasMet)
            action.ForceComplete();
        else
            action.Sequence.Restart();
    }
}
