namespace Shopvane;

/// <summary>Lets a figure run along a path of points and stand still at its end, and calls back then.</summary>
public class WaypointPathController : MoneyTreeWayPointController
{
    protected override string ClosingClip => "run_01";

    protected override float Speed => 100f;

    public void StartObjectPathing(SceneObject go, Action? callback) => StartObjectPathing(go, isSuccess: true, isWayIn: true, callback ?? (static () => { }));
}
