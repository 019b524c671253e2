using System.Globalization;

namespace Shopvane;

/// <summary>
/// A red packet that floats in at the left edge now and then, at most ten times a day, where it isn't in the way of fields and shelves. A tap on it
/// opens it. Another one is in the book every day.
/// </summary>
public class BezierHongBao : Component
{
    private const float SecondsBetweenFlights = 600f;
    private const float SecondsAcross = 20f;
    private const int FlightsADay = 10;
    private const string LastFlight = "HongBaoDateTime";
    private const string FlightsToday = "HongBaoNum";
    private const string Book = "redPacketOfTheBook";

    /// <summary>The object that flies.</summary>
    public SceneObject obj;

    private Bezier path;
    private float time;
    private bool startMove, isLeaving;

    public static BezierHongBao? Instance { get; private set; }

    public static bool WaitsInBook => !OnceADay.IsTaken(Book);

    /// <summary>The number of the next flight today, from 1.</summary>
    private static int NextFlight => OnceADay.IsFromToday(LastFlight) ? Prefs.GetInt(FlightsToday, 1) : 1;

    public static void OpenFromBook()
    {
        if (OnceADay.Take(Book))
            Open();
    }

    public override void Attached() => Instance = this;

    public override void Start() => ReStart();

    public override void Update()
    {
        if (!startMove)
            return;
        obj.Active = !Attention.HoldsBuilding;
        // One that waits also goes to its place: otherwise, it would show where the last one was caught.
        if (obj.Active && !Attention.IsCovered && !Lessons.IsOnRails())
            time = MathF.Min(1f, time + Clock.Delta / SecondsAcross);
        obj.LocalPosition = path.GetPointAtTime(time) with { Z = obj.LocalPosition.Z };
        if (time < 1f)
            return;
        if (isLeaving)
            ReStart();
        else
            Fly(leaves: true);
    }

    [Callable]
    public void move1()
    {
        var flight = NextFlight;
        if (flight > FlightsADay)
        {
            // Tries again later, as the game may stay open until tomorrow.
            ReStart();
            return;
        }
        Prefs.SetString(LastFlight, Clock.LocalNow.ToString(CultureInfo.InvariantCulture));
        Prefs.SetInt(FlightsToday, flight + 1);
        Prefs.Save();
        obj.Active = startMove = true;
        Fly(leaves: false);
    }

    [Callable]
    public void OnClick()
    {
        ReStart();
        Open();
    }

    private static void Open() => WQUIManager.Instance?.OpenCustomDialog<HongBaoDialog>();

    private void ReStart()
    {
        obj.Active = startMove = false;
        Invoke(nameof(move1), SecondsBetweenFlights);
    }

    /// <summary>Lets it float up along the edge, between the player's face and the book.</summary>
    private void Fly(bool leaves)
    {
        var edge = Screen.UnitWidth / -2f;
        var (below, beside, above) = (new Vector3(edge - 60f, -60f, 0f), new Vector3(edge + 60f, 60f, 0f), new Vector3(edge - 60f, 200f, 0f));
        path = leaves
            ? new Bezier(beside, Vector3.Zero, new Vector3(60f, -60f, 0f), above)
            : new Bezier(below, new Vector3(60f, 60f, 0f), Vector3.Zero, beside);
        (time, isLeaving) = (0f, leaves);
    }
}
