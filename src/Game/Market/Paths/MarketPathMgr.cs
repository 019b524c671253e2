namespace Shopvane;

/// <summary>All waypoints of a market.</summary>
public class MarketPathMgr : Component
{
    public List<MarketWaypoint> targetPoints = [];
    public List<MarketTransferpoint> transferPoints = [];

    /// <summary>The parent of everybody who walks in the market.</summary>
    public SceneObject Huojia;

    /// <summary>The waypoints of the player's own market; those of a visited market don't replace them.</summary>
    public static MarketPathMgr? Instance { get; private set; }

    public override void Attached()
    {
        // The waypoints are below this object, so that a scene doesn't have to list them.
        if (targetPoints.Count == 0)
            targetPoints = Owner.GetAllInChildren<MarketWaypoint>(includeInactive: true);
        if (transferPoints.Count == 0)
            transferPoints = Owner.GetAllInChildren<MarketTransferpoint>(includeInactive: true);
        if (!MarketHud.isVisitMode)
            Instance = this;
    }
}
