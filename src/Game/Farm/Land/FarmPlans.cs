namespace Shopvane;

/// <summary>
/// Neighbours have laid out their farms in ways of their own: below it stands a <see cref="FarmPlan"/> for each, by
/// the names that the neighbours' map zones give.
/// </summary>
public class FarmPlans : Component
{
    private FarmPlan? shown;

    // The clouds are closed now.
    public override void Awake() => WQGameManager.VisitModeChanging += OnVisitModeChanging;

    public override void OnDestroy() => WQGameManager.VisitModeChanging -= OnVisitModeChanging;

    private void OnVisitModeChanging(bool isVisit)
    {
        shown.Alive()?.Show(false);
        shown = isVisit && BuiltInFarm.Plan(NeighborVisitManager.curFriendInfo?.id ?? "") is { } plan ? Owner.Find(plan)?.Get<FarmPlan>() : null;
        shown.Alive()?.Show(true);
    }
}
