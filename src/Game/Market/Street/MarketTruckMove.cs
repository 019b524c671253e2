namespace Shopvane;

/// <summary>A car or truck that drives along a route, and waits out of sight after its last point.</summary>
public class MarketTruckMove : MarketMover
{
    private const float ArrivalDistance = 5f;

    private SceneObject[] curTruckPath = [];
    private int curPathpoint;

    /// <summary>What the vehicle looks like on its way to the upper right, the lower left, the upper left and the lower right.</summary>
    public SceneObject[] CarDir = [];

    public void Setup(SceneObject[] path)
    {
        (curTruckPath, curPathpoint) = (path, 0);
        Owner.LocalPosition = path[0].LocalPosition;
    }

    /// <summary>Sends the vehicle off again, along this route.</summary>
    public void popTruck(SceneObject[] path)
    {
        Setup(path);
        Owner.Active = true;
    }

    public override void FixedUpdate()
    {
        base.FixedUpdate();
        if (curTruckPath.Length == 0)
            return;
        if (Way().Length() <= ArrivalDistance)
        {
            if (curPathpoint == curTruckPath.Length - 1)
            {
                Owner.Active = false;
                return;
            }
            curPathpoint++;
            SetCarDir();
        }
        StepTowards(curTruckPath[curPathpoint].LocalPosition);
    }

    private Vector3 Way() => curTruckPath[curPathpoint].LocalPosition - Owner.LocalPosition;

    /// <summary>Shows the vehicle from the side that fits its direction. A way straight along the street counts as upwards.</summary>
    private void SetCarDir()
    {
        var way = Way();
        var shown = (way.X >= 0f, way.Y >= 0f) switch
        {
            (true, true) => 0,
            (false, false) => 1,
            (false, true) => 2,
            (true, false) => 3,
        };
        for (var i = 0; i < CarDir.Length; i++)
            CarDir[i].Active = false;
        if (shown < CarDir.Length)
            CarDir[shown].Active = true;
    }
}
