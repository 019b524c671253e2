namespace Shopvane;

/// <summary>
/// The wheel, which follows the finger. When the player lets go, it makes thirty turns or more, slower and slower, clicks at each peg,
/// and stops at the prize that was chosen before.
/// </summary>
public class SocialDailyBonusWheel : Component
{
    private const int Slots = 12, LeastTurns = 30, MostMoreTurns = 5;
    private const float Field = 360f / Slots, PegRoom = 5f, Overrun = 15f, StillAtCentre = 60f;
    private const double SecondsBetweenClicks = 0.05;

    /// <summary>All that turns: disc, pegs and prizes.</summary>
    public SceneObject disc;

    public SceneObject pointer;

    private readonly List<float> drags = [];
    private Vector3? lastTouch;
    private float left;
    private bool isBehind, isPast, hasPast;
    private double nextClick;

    /// <summary>Called when the player lets go. The wheel then waits for <see cref="SpinTo"/>.</summary>
    public Action? Released { get; set; }

    /// <summary>Called when the wheel has come to rest.</summary>
    public Action? Stopped { get; set; }

    public bool CanSpin { get; set; } = true;

    public bool Spinning { get; private set; }

    private float Angle
    {
        get => disc.LocalEuler.Z;
        set => disc.LocalEuler = new Vector3(0f, 0f, value);
    }

    /// <summary>A tap on the star in the middle turns the wheel as well.</summary>
    [Callable]
    public void OnPress(bool pressed)
    {
        var isAtStar = !pressed && lastTouch?.Length() < StillAtCentre;
        lastTouch = pressed ? Pointer.PlaceIn(Owner) : null;
        if (!pressed && CanSpin && !Spinning && (isAtStar || drags.Count > 0))
            Released?.Invoke();
    }

    [Callable]
    public void OnDrag()
    {
        if (!CanSpin || Spinning || Pointer.PlaceIn(Owner) is not { } touch || lastTouch is not { } before)
            return;
        lastTouch = touch;
        if (touch.Length() < StillAtCentre || before.Length() < StillAtCentre)
            return;
        var way = MathF.IEEERemainder(AngleOf(touch) - AngleOf(before), 360f);
        if (way == 0f)
            return;
        Angle += way;
        drags.Add(way);
    }

    /// <param name="slot">The place of the prize, clockwise from 0.</param>
    public void SpinTo(int slot)
    {
        var way = drags.Sum();
        var isClockwise = way < 0f;
        var turns = LeastTurns + (int)Math.Clamp(MathF.Abs(way) / 60f, 0f, MostMoreTurns);
        drags.Clear();
        var (goal, now) = (slot * Field, Angle);
        left = isClockwise ? goal - now - 360f * turns : goal + 360f - now + 360f * turns;
        (Spinning, isPast) = (true, false);
        WQSoundManager.Instance?.PlaySoundEvent("sndLongSpin01");
    }

    /// <summary>Forgets that the wheel was touched.</summary>
    public void ResetWheel()
    {
        drags.Clear();
        Spinning = false;
    }

    public override void Update()
    {
        for (var i = 0; i < Clock.Sixtieths && Spinning; i++)
            Step();
    }

    private void Step()
    {
        var speed = 2f + 1.25f * MathF.Floor(MathF.Abs(left) / 60f);
        var isAtPeg = MathF.Abs(Angle % Field - Field / 2f) < PegRoom;
        if (isAtPeg)
            speed -= MathF.Min(Rng.Range(5f, 15f) / MathF.Max(MathF.Abs(left), 1f), 0.1f);
        if (isAtPeg && isBehind)
            Click();
        isBehind = !isAtPeg;
        pointer.LocalEuler = new Vector3(0f, 0f, isAtPeg ? -MathF.Sign(left) : 0f);

        var step = MathF.Min(speed, MathF.Abs(left)) * MathF.Sign(left);
        Angle += step;
        left -= step;
        if (MathF.Abs(left) > 0.01f)
            return;
        if (hasPast || isPast)
        {
            (Spinning, hasPast) = (false, true);
            Stopped?.Invoke();
            return;
        }
        // The first time it runs a little too far, and rocks back.
        isPast = true;
        var over = MathF.Sign(step) * Overrun;
        Angle += over;
        left = -over;
    }

    private void Click()
    {
        if (Clock.RealTime < nextClick)
            return;
        nextClick = Clock.RealTime + SecondsBetweenClicks;
        WQSoundManager.Instance?.PlaySoundEvent("sndWheelClick04");
    }

    private static float AngleOf(Vector3 place) => MathF.Atan2(place.Y, place.X) * 180f / MathF.PI;
}
