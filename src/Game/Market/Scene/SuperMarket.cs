namespace Shopvane;

/// <summary>A market that is open on the screen: its shelves, its customers, its queue at the till.</summary>
public partial class SuperMarket : Component
{
    /// <summary>The own market; a visited one doesn't take its place.</summary>
    public static SuperMarket? Instance { get; private set; }

    public MarketDragBg? Bg;

    /// <summary>The shelves that this level brings. On its first visit gift boxes stand in their place.</summary>
    public MarketShelf[] AddedConstructMarketshelf = [];

    public SceneObject[] AddedConstructLiwu = [];

    /// <summary>Where the goods factory stands.</summary>
    public SceneObject? gongchang;

    public MarketLevel marketLevel = MarketLevel.Market_LV_1;

    /// <summary>Where rubbish may lie.</summary>
    public List<SceneObject> poses = [];

    /// <summary>The template of every customer.</summary>
    public MarketNpcBuyer buyer;

    public List<MarketWaypoint> BornPos = [];

    /// <summary>Near the door, for the first customers.</summary>
    public List<MarketWaypoint> NearBornPos = [];

    public List<MarketWaypoint> BurstBornPos = [];

    /// <summary>Where customers walk off.</summary>
    public List<MarketWaypoint> BackPos = [];

    public List<MarketWaypoint> robotWalkWayPoints = [];
    public MarketPathMgr PathMgr;

    /// <summary>Where the greeter stands.</summary>
    public SceneObject? m_LiyiParent;

    /// <summary>Hidden while the player decorates.</summary>
    public SceneObject[] arryEditorHideObj = [];

    public bool InSupermarket = true;

    /// <summary>The way the queue grows from the till.</summary>
    public Vector3 queueDirection = Vector3.UnitX;

    /// <summary>The yaw of those who queue: they look at the cashier.</summary>
    public float queueFacing = 270f;

    /// <summary>The yaw of those who take goods: they look at the shelf.</summary>
    public float shelfFacing;
}
