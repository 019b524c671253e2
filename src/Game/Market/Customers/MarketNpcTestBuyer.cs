namespace Shopvane;

/// <summary>Walks straight from one waypoint to another, for those who lay out a market: its bubble tells which way it tries.</summary>
public class MarketNpcTestBuyer : Component, ICharacter
{
    public MarketPathWaypoint? bornPoint;
    public MarketPathWaypoint? targetPoint;
    public MarketNpcBubble? Bubble;

    /// <summary>Holds the figure.</summary>
    public SceneObject AvatarParent;

    /// <summary>In UI units a second.</summary>
    public float speed = 20f;

    [Runtime] public MarketPathWaypoint? currentPoint;
    [Runtime] public IBuyerState? cur_State;

    public int gender { get; set; }

    public override void Start() => StartMove();

    public override void Update() => cur_State?.Process(this);

    public override void OnDestroy() => cur_State?.Exit(this);

    /// <summary>Begins at the first waypoint, also when it is under way already.</summary>
    public void StartMove()
    {
        if (bornPoint == null || targetPoint == null)
            return;
        Owner.Position = bornPoint.Owner.Position;
        if (Bubble != null)
            Bubble.Say($"从{bornPoint.Owner.Name}到{targetPoint.Owner.Name}", true);
        cur_State = new BuyerMoveState();
        cur_State.Enter(this);
    }
}
