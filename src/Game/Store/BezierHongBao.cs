using System.Globalization;

namespace Shopvane;

/// <summary>
/// A red packet that floats up across the screen now and then, at most ten times a day. Whoever catches it may open it. Another one
/// lies in the book every day.
/// </summary>
public class BezierHongBao : Component
{
    private const float SecondsBetweenFlights = 600f;
    private const float SecondsAcross = 20f;
    private const int FlightsADay = 10;
    private const string LastFlight = "HongBaoDateTime";
    private const string FlightsToday = "HongBaoNum";
    private const string Book = "redPacketOfTheBook";

    /// <summary>What flies.</summary>
    public SceneObject obj;

    private Bezier path;
    private float time;
    private bool startMove, isLeaving;
    private int index;

    public static BezierHongBao? Instance { get; private set; }

    public static bool WaitsInBook => !OnceADay.IsTaken(Book);

    public static void OpenFromBook()
    {
        if (OnceADay.Take(Book))
            Open();
    }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        var isToday = DateTime.TryParse(Prefs.GetString(LastFlight), CultureInfo.InvariantCulture, out var last) && last.Date == Clock.LocalNow.Date;
        index = isToday ? Prefs.GetInt(FlightsToday, 1) : 1;
        ReStart();
    }

    public override void Update()
    {
        if (!startMove)
            return;
        obj.Active = !Attention.HoldsBuilding;
        if (!obj.Active || HongBaoDialog.Instance != null || Lessons.IsOnRails())
            return;
        time = MathF.Min(1f, time + Clock.Delta / SecondsAcross);
        obj.LocalPosition = path.GetPointAtTime(time) with { Z = obj.LocalPosition.Z };
        if (time < 1f)
            return;
        if (isLeaving)
            ReStart();
        else
            Fly(true, obj.LocalPosition, 150f, 300f, 600f);
    }

    /// <summary>In from below.</summary>
    [Callable]
    public void move1()
    {
        if (index > FlightsADay)
            return;
        index++;
        Prefs.SetString(LastFlight, Clock.LocalNow.ToString(CultureInfo.InvariantCulture));
        Prefs.SetInt(FlightsToday, index);
        Prefs.Save();
        obj.Active = startMove = true;
        Fly(false, new Vector3(Aside(), -500f, 0f), -400f, -200f, 0f);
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

    private void Fly(bool leaves, Vector3 from, float second, float third, float end)
    {
        path = new Bezier(from, new Vector3(Aside(), second, 0f), new Vector3(Aside(), third, 0f), new Vector3(Aside(), end, 0f));
        (time, isLeaving) = (0f, leaves);
    }

    private static float Aside() => Rng.Range(-400, 400);
}
