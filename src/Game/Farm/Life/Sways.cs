namespace Shopvane;

/// <summary>A tree or a flower in the wind: it leans to and fro about its foot. The wind comes over the land from the left and from behind.</summary>
public sealed class Sways : Component, IPollutableEntity
{
    private const float GustWidth = 260f, GustForce = 3f, SecondsToBend = 1.5f;

    private static readonly PerRun<List<Sways>> all = new(static () => []);

    /// <summary>How far it leans.</summary>
    public float degrees = 1.5f;

    public float seconds = 3.4f;

    private float place, gust;

    /// <summary>Whether a gust blows here. The plant then leans farther, and with the wind.</summary>
    [Runtime] public bool IsInGust;

    public static List<Sways> All => all.Value;

    /// <summary>No wind blows under the gloom.</summary>
    public void SetPolluted(bool polluted) => Enabled = !polluted;

    public override void Awake() => All.Add(this);

    public override void OnDestroy() => All.Remove(this);

    public override void Start() => place = (Owner.Position.X - Owner.Position.Z / 2f) / GustWidth;

    public override void Update()
    {
        var phase = (Clock.Time / seconds - place) * Math.Tau;
        // The lengths of these two waves have no common multiple, so the movement never repeats.
        var lean = Math.Sin(phase) * 0.7 + Math.Sin(phase * 1.618) * 0.3;
        gust = Maths.MoveTowards(gust, IsInGust ? 1f : 0f, Clock.Delta / SecondsToBend);
        lean = lean * (1f + gust) - gust * GustForce;
        Owner.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, (float)lean * degrees * Maths.DegreesToRadians);
    }
}
