namespace Shopvane;

/// <summary>
/// Lays out the farms of neighbours in ways of their own. Each <see cref="FarmPlan"/> is a child object, named as in the neighbours' map zones.
/// </summary>
public class FarmPlans : Component
{
    private FarmPlan? shown;

    // At this event the clouds are closed, so nobody sees the change.
    public override void Awake() => WQGameManager.VisitModeChanging += OnVisitModeChanging;

    public override void OnDestroy() => WQGameManager.VisitModeChanging -= OnVisitModeChanging;

    private void OnVisitModeChanging(bool isVisit)
    {
        shown.Alive()?.Show(isHere: false);
        shown = isVisit && BuiltInFarm.Plan(NeighborVisitManager.curFriendInfo?.id ?? "") is { } plan ? Owner.Find(plan)?.Get<FarmPlan>() : null;
        shown.Alive()?.Show(isHere: true);
    }
}
