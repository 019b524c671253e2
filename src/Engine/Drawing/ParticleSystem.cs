using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// Sparks, confetti or smoke: many small pictures that appear here, fly and fade. They follow the place and
/// rotation of their object but never its scale. Pairs of numbers are a minimum and a maximum.
/// </summary>
public class ParticleSystem : Renderer
{
    private const int Most = 2000;

    public string kit = "effects";

    /// <summary>Each particle shows one of these.</summary>
    public string[] sprites = ["spark"];

    /// <summary>Each particle has one of these, multiplied with the system's own.</summary>
    public Color[] colors = [];

    /// <summary>How many appear at once on Play, and how many per second after that.</summary>
    public int burst;
    public float rate;

    /// <summary>How long new particles appear, in seconds.</summary>
    public float duration = 1f;
    public bool loops;
    public bool playsAtOnce = true;

    /// <summary>The length in the world of one unit of the values below: a UI unit by default, 1 on the farm.</summary>
    public float unit = 2f / Screen.UnitHeight;

    public Vector2 life = new(0.6f, 1f);
    public Vector2 speed = new(80f, 160f);
    public Vector2 size = new(16f, 28f);

    /// <summary>Degrees a second.</summary>
    public Vector2 spin;

    /// <summary>Where they fly to, in degrees counter-clockwise from the right, and how wide they spread around it.</summary>
    public float direction = 90f;
    public float spread = 360f;

    /// <summary>The box around the object in which particles appear.</summary>
    public Vector3 area;

    /// <summary>How much faster they fall with every second, in units per second.</summary>
    public float gravity;

    /// <summary>The share of the speed that is lost per second.</summary>
    public float drag;

    /// <summary>Size and alpha over a particle's life, which runs from 0 to 1.</summary>
    public Curve sizeOverLife = new(CurveShape.Linear, (0f, 1f));
    public Curve alphaOverLife = new(CurveShape.Linear, (0f, 0f), (0.1f, 1f), (0.7f, 1f), (1f, 0f));

    /// <summary>Adds light instead of covering what lies behind.</summary>
    public bool glows;

    /// <summary>Living particles move along with the object.</summary>
    public bool takesAlong;

    /// <summary>Goes on while the game is paused.</summary>
    public bool inRealTime;

    private Particle[] particles = [];
    private AtlasSprite?[]? pictures;
    private float time, owed;

    /// <summary>The living particles, which may be changed.</summary>
    public Span<Particle> Particles => particles.AsSpan(0, Count);

    public int Count { get; private set; }

    /// <summary>From Play until the last particle is gone, or until Stop.</summary>
    public bool IsPlaying { get; private set; }

    private bool IsEmitting => IsPlaying && (loops || time < duration);

    public void Play(bool withChildren = true)
    {
        if (!IsEmitting || !loops)
        {
            time = owed = 0f;
            IsPlaying = true;
            Emit(burst);
        }
        if (withChildren)
            ForChildren(static p => p.Play(withChildren: false));
    }

    /// <summary>Makes no new particles; the living ones stay until their time is over.</summary>
    public void Stop(bool withChildren = true)
    {
        IsPlaying = false;
        if (withChildren)
            ForChildren(static p => p.Stop(withChildren: false));
    }

    public void Clear(bool withChildren = true)
    {
        Count = 0;
        if (withChildren)
            ForChildren(static p => p.Clear(withChildren: false));
    }

    /// <summary>Whether it still makes particles or some are still alive.</summary>
    public bool IsAlive(bool withChildren = true)
    {
        if (IsEmitting || Count > 0)
            return true;
        if (withChildren)
            foreach (var p in Owner.GetAllInChildren<ParticleSystem>())
                if (p.IsEmitting || p.Count > 0)
                    return true;
        return false;
    }

    public void Emit(int count)
    {
        count = Math.Min(count, Most - Count);
        if (count <= 0)
            return;
        if (particles.Length < Count + count)
            Array.Resize(ref particles, Math.Max(Count + count, particles.Length * 2));
        var turn = Owner.Rotation;
        var middle = takesAlong ? Vector3.Zero : Owner.Position;
        for (; count > 0; count--)
        {
            var (sin, cos) = MathF.SinCos((direction + Rng.Range(-spread / 2f, spread / 2f)) * Maths.DegreesToRadians);
            var place = new Vector3(Rng.Range(-0.5f, 0.5f), Rng.Range(-0.5f, 0.5f), Rng.Range(-0.5f, 0.5f)) * area;
            particles[Count++] = new Particle
            {
                Position = middle + Vector3.Transform(place, turn) * unit,
                Velocity = Vector3.Transform(new Vector3(cos, sin, 0f), turn) * (Between(speed) * unit),
                Life = MathF.Max(0.01f, Between(life)),
                Size = Between(size) * unit,
                Turn = spin == Vector2.Zero ? 0f : Rng.Range(0f, MathF.Tau),
                Spin = Between(spin) * Maths.DegreesToRadians,
                Color = colors.Length == 0 ? Color.White : Rng.Pick(colors),
                Picture = Rng.Range(0, sprites.Length),
            };
        }
    }

    public override void OnEnable()
    {
        if (playsAtOnce)
            Play(withChildren: false);
    }

    public override void OnDisable()
    {
        Count = 0;
        IsPlaying = false;
    }

    public override void LateUpdate()
    {
        var dt = inRealTime ? Clock.UnscaledDelta : Clock.Delta;
        if (dt <= 0f || !IsPlaying && Count == 0)
            return;
        Move(dt);
        if (IsEmitting)
        {
            time += dt;
            owed += rate * dt;
            var due = (int)owed;
            owed -= due;
            Emit(due);
        }
        IsPlaying &= IsEmitting || Count > 0;
    }

    protected internal override void Draw(DrawList list)
    {
        if (Count == 0)
            return;
        pictures ??= Array.ConvertAll(sprites, s => Assets.Load<Atlas>(kit)?[s]);
        var middle = takesAlong ? Owner.Position : Vector3.Zero;
        foreach (ref var p in Particles)
        {
            if (pictures[p.Picture] is not { } picture)
                continue;
            var share = p.Age / p.Life;
            var tint = p.Color * color;
            var across = p.Size * sizeOverLife.At(share);
            list.Spark(
                picture.Texture, Rect.Whole, middle + p.Position, new Vector2(across, across * picture.Size.Y / picture.Size.X), p.Turn,
                tint.WithAlpha(tint.A * alphaOverLife.At(share)), glows);
        }
    }

    private void Move(float dt)
    {
        var kept = 1f - Maths.PartGone(drag, dt);
        var fall = new Vector3(0f, gravity * unit * dt, 0f);
        for (var i = 0; i < Count; i++)
        {
            ref var p = ref particles[i];
            p.Age += dt;
            if (p.Age >= p.Life)
            {
                p = particles[--Count];
                i--;
                continue;
            }
            p.Velocity = (p.Velocity - fall) * kept;
            p.Position += p.Velocity * dt;
            p.Turn += p.Spin * dt;
        }
    }

    private void ForChildren(Action<ParticleSystem> action)
    {
        foreach (var p in Owner.GetAllInChildren<ParticleSystem>())
            if (!ReferenceEquals(p, this))
                action(p);
    }

    private static float Between(Vector2 range) => Rng.Range(range.X, range.Y);
}
