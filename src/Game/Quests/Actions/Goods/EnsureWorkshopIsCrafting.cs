namespace Shopvane;

/// <summary>An idle workshop begins to make something, without ingredients.</summary>
public class EnsureWorkshopIsCrafting(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (GameActionUtils.FindObjectByName(Data.param1 ?? "") is not { } place)
        {
            Log.Warning($"EnsureWorkshopIsCrafting could not find target game object: {Data.param1}");
            TryLater();
            return;
        }
        if (place.GetInChildren<WorkshopCollect>() is not { } workshop || CraftingManager.Instance is not { } jobs
            || jobs.GetState(workshop.GetId()) != CraftingState.Idle || ItemManager.Instance?.GetItem(Data.param2 ?? "") is not { } item)
            return;
        var seconds = (int)MathF.Round(item.timeMinutes() * 60f);
        jobs.StartWork(workshop.GetId(), null, seconds, item.id, 1, item.creationAccelerationCashCost, null);
    }
}
