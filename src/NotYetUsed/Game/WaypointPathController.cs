namespace Shopvane;

/// <summary>Lets somebody run along a way of points, stand still at its end, and tells then.</summary>
public class WaypointPathController : MoneyTreeWayPointController
{
    protected override string ClosingClip => "run_01";

    protected override float Speed => 100f;

    public void StartObjectPathing(SceneObject go, Action? callback) => StartObjectPathing(go, isSuccess: true, isWayIn: true, callback ?? (static () => { }));
}
