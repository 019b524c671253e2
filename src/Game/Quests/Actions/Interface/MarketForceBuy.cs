namespace Shopvane;

/// <summary>The player buys one thing in the build store: first its button is the only one that reacts, then the card.</summary>
public class MarketForceBuy(WQProtoAction data) : WQProtoActionController(data)
{
    private const string StoreButton = "btn-hud-generalStore";

    /// <summary>Whether such a purchase is under way: from the start of the step until the thing is taken out of the store.</summary>
    public static bool shouldBeActive { get; private set; }

    public override void Start()
    {
        _hasStarted = true;
        if (ForcedMarketState.Instance is not { } store || LessonTarget.Find(StoreButton) is not { } button)
        {
            _hasStarted = false;
            return;
        }
        shouldBeActive = true;
        if (MarketController.Instance is { } purchases && !string.IsNullOrEmpty(Data.param2))
            purchases.PlacementLocationGuideObject = LessonTarget.Find(Data.param2);
        ForcedMarketState.exitCallback = OnTaken;
        store.setupState(Data.param1 ?? "", OnGivenBack);
        ForcedQuestFlowState.activateState();
        ForcedQuestFlowState.forcePhase("tap", StoreButton, 0);
        ForcedQuestFlowState.callback = Spotlight.Hide;
        BouncyArrow.AttachArrow(button, ArrowDirection.Down, 0f, 0f, ArrowType.Finger);
        Spotlight.Show(button);
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        shouldBeActive = false;
    }

    private void OnTaken()
    {
        ForceComplete();
        ForcedQuestFlowState.ActionSatisfied();
    }

    private void OnGivenBack()
    {
        FTUEManager.ResetGameState();
        Sequence.Restart();
    }
}
