namespace Shopvane;

/// <summary>A test walker for designers of a market. It walks straight from one waypoint to another, and its bubble names both.</summary>
public class MarketNpcTestBuyer : Component, ICharacter
{
    public MarketPathWaypoint? bornPoint;
    public MarketPathWaypoint? targetPoint;
    public MarketNpcBubble? Bubble;

    /// <summary>Holds the figure.</summary>
    public SceneObject AvatarParent;

    /// <summary>The walking speed, in UI units per second.</summary>
    public float speed = 20f;

    [Runtime] public MarketPathWaypoint? currentPoint;
    [Runtime] public IBuyerState? cur_State;

    public int gender { get; set; }

    public override void Start() => StartMove();

    public override void Update() => cur_State?.Process(this);

    public override void OnDestroy() => cur_State?.Exit(this);

    /// <summary>Starts at the first waypoint, even if it is already on its way.</summary>
    public void StartMove()
    {
        if (bornPoint == null || targetPoint == null)
            return;
        Owner.Position = bornPoint.Owner.Position;
        if (Bubble != null)
            Bubble.Say($"从{bornPoint.Owner.Name}到{targetPoint.Owner.Name}", showText: true);
        cur_State = new BuyerMoveState();
        cur_State.Enter(this);
    }
}
