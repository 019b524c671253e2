namespace Shopvane;

/// <summary>All waypoints of a market.</summary>
public class MarketPathMgr : Component
{
    /// <summary>The own market's; a visited market doesn't take its place.</summary>
    public static MarketPathMgr? Instance { get; private set; }

    public List<MarketWaypoint> targetPoints = [];
    public List<MarketTransferpoint> transferPoints = [];

    /// <summary>Everybody who walks here stands under this object.</summary>
    public SceneObject Huojia;

    public override void Attached()
    {
        // The network stands below this object; a scene need not list it again.
        if (targetPoints.Count == 0)
            targetPoints = Owner.GetAllInChildren<MarketWaypoint>(true);
        if (transferPoints.Count == 0)
            transferPoints = Owner.GetAllInChildren<MarketTransferpoint>(true);
        if (!MarketHud.isVisitMode)
            Instance = this;
    }
}
