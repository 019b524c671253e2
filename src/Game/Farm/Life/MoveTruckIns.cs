namespace Shopvane;

/// <summary>
/// The farm's truck. After orders were filled, the farm hand runs to it and drives the goods away; it comes back empty. During a visit both are hidden and
/// silent, but a drive goes on.
/// </summary>
public class MoveTruckIns : Component
{
    public enum TruckState
    {
        OutRoad = 1,
        HasArrived = 2,
    }

    public enum TruckAnimState
    {
        Stop = 1,
        Close_01 = 2,
        Drive_01 = 3,
        Emptyclose_01 = 4,
        Emptydrive_01 = 5,
        Brake_01 = 6,
        Emptyopen_01 = 7,
        Emptystop_01 = 8,
        Goods_01 = 9,
        Open_01 = 10,
    }

    private const string Crate = "item-crate";

    private static readonly Vector3 TowardsPlayer = new(0f, -141f, 0f);

    private static MoveTruckIns? instance;

    public SceneObject? Truck;

    /// <summary>The truck's own movements, with a clip for each of its states, and its ways out of the farm and home.</summary>
    public Animation? _truckAnimation, way;

    /// <summary>Seconds that the truck stays away.</summary>
    public float WaitTime = 20f;

    /// <summary>How fast the farm hand walks, in world units per second.</summary>
    public float KVHSpeed = 100f;

    /// <summary>The farm hand, and where he stands when there is nothing to do.</summary>
    public SceneObject? _characterObject, _KVHbornPosition;

    /// <summary>The farm hand's way to the truck's door, which leads round the truck.</summary>
    public SceneObject[] _kachesides = [];

    private bool isRiding, isAway;

    [Runtime]
    public TruckState truckstate { get; set; } = TruckState.HasArrived;

    public TruckAnimState truckAnimState { get; private set; } = TruckAnimState.Stop;

    public bool isVisitemode { get; private set; }

    public static MoveTruckIns? GetInstance() => instance;

    public override void Attached() => instance = this;

    public override void Awake() => WQGameManager.VisitModeChanged += ShowAtHome;

    public override void OnDestroy() => WQGameManager.VisitModeChanged -= ShowAtHome;

    /// <summary>Shows the truck and the farm hand. The tutorial calls it once it has introduced him.</summary>
    [Callable]
    public void VisibleTruckIn()
    {
        Truck.Show(true);
        _characterObject.Show(!isRiding);
    }

    /// <summary>Sends the truck off with the goods. Does nothing while it is under way.</summary>
    public void DriveAway(float delay)
    {
        if (truckstate == TruckState.OutRoad || Truck == null || _characterObject == null || _KVHbornPosition == null)
            return;
        truckstate = TruckState.OutRoad;
        Routines.Run(Owner, Drive(delay));
    }

    private void ShowAtHome(bool isVisit)
    {
        isVisitemode = isVisit;
        if (CueOf(truckAnimState) is { } cue && truckstate == TruckState.OutRoad)
            WQGameNotifications.PlayTruckMusic(cue, !isVisit);
        Truck.Show(!isVisit && !isAway);
        _characterObject.Show(!isVisit && !isRiding);
    }

    private static string? CueOf(TruckAnimState state) => state switch
    {
        TruckAnimState.Goods_01 => "sndZaduZorudTruckRev",
        TruckAnimState.Open_01 or TruckAnimState.Emptyopen_01 => "sndTruckOpen0",
        TruckAnimState.Close_01 or TruckAnimState.Emptyclose_01 => "sndTruckClose0",
        TruckAnimState.Drive_01 or TruckAnimState.Emptydrive_01 => "sndTruckdrive0",
        TruckAnimState.Brake_01 => "sndTruckbrake0",
        _ => null,
    };

    private IEnumerator Drive(float delay)
    {
        try
        {
            yield return Wait.Seconds(delay);
            yield return Show(TruckAnimState.Goods_01);
            foreach (var point in _kachesides)
                yield return WalkTo(point, "carry");
            yield return Show(TruckAnimState.Open_01);
            GetIn(true);
            Hold(null);
            yield return Show(TruckAnimState.Close_01);
            Enter(TruckAnimState.Drive_01);
            yield return Play(way, "pikache_chu");

            // The mist hides the truck only in part, so it disappears while it is away.
            isAway = true;
            Truck.Show(false);
            yield return Wait.Seconds(WaitTime);

            isAway = false;
            Truck.Show(!isVisitemode);
            Enter(TruckAnimState.Emptydrive_01);
            yield return Play(way, "pikache_hui");
            yield return Show(TruckAnimState.Brake_01);
            yield return Show(TruckAnimState.Emptystop_01);
            yield return Show(TruckAnimState.Emptyopen_01);
            GetIn(false);
            yield return Show(TruckAnimState.Emptyclose_01);
            foreach (var point in _kachesides.Reverse().Skip(1).Append(_KVHbornPosition!))
                yield return WalkTo(point, "run");
        }
        finally
        {
            // Whatever goes wrong on the way, the next orders find the truck in its place.
            End(way, "pikache_hui");
            End(_truckAnimation, ClipOf(TruckAnimState.Emptyclose_01));
            isAway = false;
            Truck.Show(!isVisitemode);
            GetIn(false);
            Hold(Crate);
            if (_characterObject != null)
                _characterObject.LocalEuler = TowardsPlayer;
            Animate("wave");
            Get<Animation>(_characterObject)?.CrossFadeQueued("idle");
            truckstate = TruckState.HasArrived;
        }
    }

    private void Enter(TruckAnimState state)
    {
        truckAnimState = state;
        _truckAnimation.Alive()?.Play(ClipOf(state));
        if (!isVisitemode && CueOf(state) is { } cue)
            WQGameNotifications.PlayTruckMusic(cue, start: true);
    }

    private void GetIn(bool isIn)
    {
        isRiding = isIn;
        _characterObject.Show(!isIn && !isVisitemode);
    }

    private IEnumerator Show(TruckAnimState state)
    {
        Enter(state);
        return Play(_truckAnimation, ClipOf(state));
    }

    private static string ClipOf(TruckAnimState state) => state.ToString().ToLowerInvariant();

    /// <summary>Plays a clip and waits until it ends, whether anybody sees it or not.</summary>
    private static IEnumerator Play(Animation? player, string clip)
    {
        if (player != null && player.Play(clip))
            yield return Wait.Seconds(player[clip]!.Length);
    }

    private static void End(Animation? player, string clip)
    {
        if (player != null && player.Play(clip))
            player[clip]!.NormalizedTime = 1f;
    }

    private IEnumerator WalkTo(SceneObject point, string gait)
    {
        _characterObject!.Face(point.Position);
        Animate(gait);
        yield return Move(_characterObject!, point.Position, KVHSpeed);
    }

    private void Hold(string? load)
    {
        if (Get<Figure>(_characterObject) is { } hand)
            hand.Look["load"] = load;
    }

    private void Animate(string clip) => Get<Animation>(_characterObject)?.CrossFade(clip);

    private static T? Get<T>(SceneObject? o) where T : Component => o == null ? null : o.Get<T>();

    private static IEnumerator Move(SceneObject target, Vector3 place, float speed)
    {
        while (target.Position != place)
        {
            target.Position = Maths.MoveTowards(target.Position, place, speed * Clock.Delta);
            yield return null;
        }
    }
}
