namespace Shopvane;

/// <summary>Until a workshop is "Idle", "Working" or "Done", or something can be harvested. What does not exist is not waited for.</summary>
public class WaitForStateAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Update()
    {
        if (LessonTarget.Find(Data.param1 ?? "") is not { } place)
            _isComplete = true;
        else if (place.GetInChildren<WorkshopCollect>() is { } workshop)
            _isComplete = string.Equals(CraftingManager.Instance.Alive()?.GetState(workshop.GetId()).ToString(), Data.param2, StringComparison.OrdinalIgnoreCase);
        else
            _isComplete = place.GetInChildren<MillStage>().Alive()?.canCollect() != false;
    }
}
