namespace Shopvane;

/// <summary>Changes the farm's light from day to evening and night, again and again while the player is in the game. At night the windows are lit.</summary>
public sealed class DayNightCycle : Component
{
    private const string Cycle = "Cycle_01";

    /// <summary>The hour on the farm at which the clip begins.</summary>
    private const float FirstHour = 8f;

    private static readonly PerRun<Color> Light = new(() => Color.White);
    private static readonly PerRun<Material> Glow = new(() => new Material { Shines = true });

    /// <summary>Plays the clip that changes the light. One second of it is an hour on the farm.</summary>
    public Animation anim;

    /// <summary>Despite the name, the speed at which the clip plays.</summary>
    public float cycleLength = 0.02f;

    /// <summary>When the lights in the windows go on and off, as shares of the clip.</summary>
    public float startLights = 0.55f, endLights = 0.92f;

    public float timeToLightUp = 6f;

    public static event Action<bool>? NightChanged;

    /// <summary>The material of all lit windows; "_Tint" says how bright they are.</summary>
    public static Material NightTimeWindowGlow => Glow.Value;

    public static bool IsNight { get; private set; }

    /// <summary>The tint that the time of day gives to everything outdoors.</summary>
    public static Color Daylight => Light.Value;

    /// <summary>The hour on the farm, from 0 to 24.</summary>
    public float Hour
    {
        get => Maths.Repeat(anim[Cycle]!.Time + FirstHour, 24f);
        set => anim[Cycle]!.Time = Maths.Repeat(value - FirstHour, 24f);
    }

    public override void Start()
    {
        anim.Play(Cycle);
        anim[Cycle]!.Speed = cycleLength;
    }

    public override void Update()
    {
        Light.Value = Get<Camera>()!.shade;
        var share = Maths.Repeat(anim[Cycle]!.NormalizedTime, 1f);
        NightTimeWindowGlow.SetColor("_Tint", Color.White.WithAlpha(Lit(startLights) - Lit(endLights)));
        if (IsNight == (share >= startLights && share < endLights))
            return;
        IsNight = !IsNight;
        NightChanged?.Invoke(IsNight);

        float Lit(float since) => Maths.Clamp01((share - since) * anim[Cycle]!.Length / cycleLength / timeToLightUp);
    }
}
