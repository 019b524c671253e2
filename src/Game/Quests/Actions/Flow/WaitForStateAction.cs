namespace Shopvane;

/// <summary>
/// Until a workshop is "Idle", "Working" or "Done", something that goes through steps has come to the one that is named, or something can be collected.
/// What does not exist is not waited for.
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
            _isComplete = place.GetInChildren<MillStage>().Alive()?.canCollect() != false;
    }

    private bool IsWanted(string? state) => string.Equals(state, Data.param2, StringComparison.OrdinalIgnoreCase);
}
