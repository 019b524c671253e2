namespace Shopvane;

/// <summary>
/// Waits until something has reached a state: a workshop "Idle", "Working" or "Done", anything with
/// stages the stage param2, anything else until it can be collected. What doesn't exist isn't waited for.
/// </summary>
public class WaitForStateAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Update()
    {
        if (LessonTarget.Find(Data.param1 ?? "") is not { } place)
            _isComplete = true;
        else if (place.GetInChildren<WorkshopCollect>() is { } workshop)
            _isComplete = IsWanted(CraftingManager.Instance.Alive()?.GetState(workshop.GetId()).ToString());
        else if (place.GetInChildren<MultiStageConstructionSite>() is { CurrentStage: { } work })
            _isComplete = IsWanted(work.GetType().Name);
        else if (place.GetInChildren<StagesManager>() is { } producer)
            _isComplete = IsWanted(producer.currentStage.Alive()?.GetType().Name);
        else if (place.GetInChildren<RuinBehavior>() is { } site)
            _isComplete = site is { IsExploring: true, SecondsRemainingForExploration: 0 };
        else
            _isComplete = place.GetInChildren<MillStage>() is not { Tap: false };
    }

    private bool IsWanted(string? state) => string.Equals(state, Data.param2, StringComparison.OrdinalIgnoreCase);
}
