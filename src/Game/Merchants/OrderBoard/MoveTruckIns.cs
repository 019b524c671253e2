/*
 * Plays the truck's round trip as one coroutine. DriveAway claims the truck by setting OutRoad,
 * then Drive walks the farm hand to the door, sends the truck out, waits, brings it home and walks
 * him back; its finally block restores the resting state. The steps share truckAnimState, which
 * picks the sound, and isRiding, which tells whether the farm hand is inside. setTruckMusic can
 * hide and silence the scene midway without stopping the coroutine, so the steps keep both values
 * up to date even when nothing is seen or heard.
 */
namespace Shopvane;

/// <summary>
/// The farm's truck. After orders were filled the farm hand runs to it and drives the goods away; it comes back empty. On other farms
/// neither shows nor sounds, but a drive goes on.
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

    private const float BounceSeconds = 0.35f;

    private static MoveTruckIns? instance;

    public SceneObject? Truck;
    public Prop? truckPicture;

    /// <summary>Parked, loaded with the farm hand at the wheel, and empty.</summary>
    public string parkedLook = "back-field-truck", loadedLook = "truck-crates", emptyLook = "truck-empty";

    /// <summary>How long it stays away.</summary>
    public float WaitTime = 20f;

    /// <summary>In world units a second.</summary>
    public float TruckSpeed = 170f, KVHSpeed = 100f;

    /// <summary>The farm hand, his place, the truck's door, and where the truck leaves the player's sight.</summary>
    public SceneObject? _characterObject, _KVHbornPosition, _kacheDoor, _TruckTransOutPoint;

    /// <summary>
    /// True from getting in until getting out, so that showing the scene again midway doesn't put
    /// the farm hand beside a truck he is driving.
    /// </summary>
    private bool isRiding;

    /// <summary>
    /// Serves as the lock on a drive: DriveAway ignores calls while this is OutRoad, so whoever has
    /// goods to send looks here first.
    /// </summary>
    [Runtime]
    public TruckState truckstate { get; set; } = TruckState.HasArrived;

    /// <summary>
    /// The step entered last. It isn't set back after a drive, so it then stays at Emptyclose_01.
    /// </summary>
    public TruckAnimState truckAnimState { get; private set; } = TruckAnimState.Stop;

    public bool isVisitemode { get; private set; }

    public static MoveTruckIns? GetInstance() => instance;

    public override void Attached() => instance = this;

    /// <summary>The tutorial has introduced the farm hand.</summary>
    [Callable]
    public void VisibleTruckIn()
    {
        Truck.Show(true);
        _characterObject.Show(!isRiding);
    }

    /// <summary>One drive at a time.</summary>
    public void DriveAway(float delay)
    {
        // Drive uses these five objects without further checks, so a missing one must end the call
        // here, before the state changes.
        if (truckstate == TruckState.OutRoad || Truck == null || _characterObject == null || _KVHbornPosition == null || _kacheDoor == null || _TruckTransOutPoint == null)
            return;
        // Set before the routine starts, so a second call is refused even during the delay.
        truckstate = TruckState.OutRoad;
        Routines.Run(Owner, Drive(delay));
    }

    public void setTruckMusic(bool isvisite, bool isplay)
    {
        isVisitemode = isvisite;
        // Takes the cue of the step under way, so a drive that went on unseen gets the right sound
        // again. The OutRoad test is needed because truckAnimState keeps its last step when the
        // truck is parked.
        if (CueOf(truckAnimState) is { } cue && truckstate == TruckState.OutRoad)
            WQGameNotifications.PlayTruckMusic(cue, isplay);
        Truck.Show(isplay);
        _characterObject.Show(isplay && !isRiding);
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
        // Read before anything moves, as it is both the goal of the way back and the place
        // restored at the end.
        var home = Truck!.Position;
        try
        {
            yield return Wait.Seconds(delay);
            Enter(TruckAnimState.Goods_01);
            yield return WalkTo(_kacheDoor!.Position);
            Enter(TruckAnimState.Open_01);
            GetIn(true);
            Load(loadedLook, false);
            yield return Bounce();
            Enter(TruckAnimState.Close_01);
            yield return Bounce();
            Enter(TruckAnimState.Drive_01);
            yield return Move(Truck, _TruckTransOutPoint!.Position, TruckSpeed);

            // The truck stands at the out point meanwhile, still OutRoad, so no new drive can
            // begin.
            yield return Wait.Seconds(WaitTime);

            // Mirrored for the way back only; the parked look turns the picture round again.
            Load(emptyLook, true);
            Enter(TruckAnimState.Emptydrive_01);
            yield return Move(Truck, home, TruckSpeed);
            Enter(TruckAnimState.Brake_01);
            yield return Bounce();
            Enter(TruckAnimState.Emptyopen_01);
            Load(parkedLook, false);
            GetIn(false);
            yield return Bounce();
            Enter(TruckAnimState.Emptyclose_01);
            yield return WalkTo(_KVHbornPosition!.Position);
        }
        finally
        {
            // Whatever goes wrong on the way, the next orders find a truck.
            if (Truck != null)
                Truck.Position = home;
            // After a full round this repeats what the steps did. It matters when a drive breaks
            // off, for instance with the farm hand still hidden in a loaded truck.
            Load(parkedLook, false);
            GetIn(false);
            Play("wave");
            Get<Animation>(_characterObject)?.CrossFadeQueued("idle");
            // Comes last because it lets the next drive in.
            truckstate = TruckState.HasArrived;
        }
    }

    /// <summary>Nobody hears the farm's truck on other farms, or in the market.</summary>
    private void Enter(TruckAnimState state)
    {
        // Recorded even when no sound may play, since setTruckMusic reads it later.
        truckAnimState = state;
        if (!isVisitemode && MarketHud.Instance?.InSupermarket != true && CueOf(state) is { } cue)
            WQGameNotifications.PlayTruckMusic(cue, true);
    }

    private void GetIn(bool isIn)
    {
        isRiding = isIn;
        // On a visit he stays hidden even after getting out.
        _characterObject.Show(!isIn && !isVisitemode);
    }

    private void Load(string look, bool isMirrored)
    {
        if (truckPicture != null)
            (truckPicture.Sprite, truckPicture.mirrored) = (look, isMirrored);
    }

    private IEnumerator Bounce()
    {
        if (truckPicture != null)
        {
            // The squash takes 0.1 + 0.2 = 0.3 seconds and the wait below 0.35, so the scale is
            // back to normal before the next bounce reads it as the full size.
            var size = truckPicture.Owner.LocalScale;
            new Sequence(truckPicture.Owner)
                .Append(Tween.Scale(truckPicture.Owner, size * new Vector3(1f, 0.94f, 1f), 0.1f))
                .Append(Tween.Scale(truckPicture.Owner, size, 0.2f).With(Ease.OutBack));
        }
        // Waits without a picture too, so the steps keep their timing.
        yield return Wait.Seconds(BounceSeconds);
    }

    private IEnumerator WalkTo(Vector3 place)
    {
        var way = place - _characterObject!.Position;
        // Turns him about the upright axis to face his goal: a way along +Z gives 0 degrees, one
        // along +X gives 90.
        _characterObject.LocalEuler = new Vector3(0f, MathF.Atan2(way.X, way.Z) * Maths.RadiansToDegrees, 0f);
        Play("run");
        yield return Move(_characterObject, place, KVHSpeed);
        Play("idle");
    }

    private void Play(string clip) => Get<Animation>(_characterObject)?.CrossFade(clip);

    private static T? Get<T>(SceneObject? o) where T : Component => o == null ? null : o.Get<T>();

    private static IEnumerator Move(SceneObject target, Vector3 place, float speed)
    {
        // Ends on exact equality, so it relies on MoveTowards stopping at the place itself. The
        // speed must be above 0; at 170 and a frame of 0.02 seconds, a step is 3.4 units.
        while (target.Position != place)
        {
            target.Position = Maths.MoveTowards(target.Position, place, speed * Clock.Delta);
            yield return null;
        }
    }
}
