namespace Shopvane;

/// <summary>The lesson in which one small animal is carried to another: only they can be touched until they have met.</summary>
public sealed class ZaziZazuForceUseToolAction(WQProtoAction data) : WQProtoActionController(data)
{
    public const string Lesson = "QST_FTUE_Rangeland_04";

    private static ZaziZazuForceUseToolAction? running;

    public override void Start()
    {
        _hasStarted = true;
        // A player who has sold one of the two animals can't pair them, and must not be held here.
        if (ZaziZazu.Instance is not { HasPair: true } farm)
        {
            _isComplete = true;
            return;
        }
        running = this;
        BouncyArrow.AttachArrow(farm.animalsParent.GetInChildren<ZaziZazuAnimals>()?.Owner, ArrowDirection.Down, 0f, 0f, ArrowType.Finger);
        ForcedQuestFlowState.activateState();
        ForcedQuestFlowState.forcePhase("drag", farm.animalsParent.Name, 0);
        // If the animal is dropped elsewhere, the lesson explains it once more.
        ForcedQuestFlowState.callback = () => Sequence.Restart();
    }

    /// <summary>Ends the lesson's step if the player closes the little farm.</summary>
    public override void Update()
    {
        if (ZaziZazu.Instance == null)
            ForceComplete();
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        if (running != this)
            return;
        running = null;
        ForcedQuestFlowState.callback = null;
        BouncyArrow.RemoveArrow();
    }

    internal static void OnMet()
    {
        if (running is not null)
            ForcedQuestFlowState.callback = null;
    }

    internal static void OnBorn() => running?.ForceComplete();
}
