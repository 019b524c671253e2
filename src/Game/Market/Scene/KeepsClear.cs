namespace Shopvane;

/// <summary>A bubble over the market that covers no other: it rises above those that were there before it.</summary>
public class KeepsClear : Component
{
    private const float Gap = 2f;
    private const float Highest = 150f;
    private const float Quickness = 9f;

    private static readonly PerRun<List<KeepsClear>> Shown = new(static () => []);

    private float home, lift;
    private bool isNew;

    /// <summary>The bubble's body, seen from its object.</summary>
    public Vector2 size = new(54f, 64f);

    public Vector2 middle;

    /// <summary>Takes the body's size from a paper that fits its text; the paper's place is its lower left corner.</summary>
    public SceneObject? paper;

    /// <summary>Stays where it is: the others make room.</summary>
    public bool isFixed;

    /// <summary>Where the bubble is in the world, or will be once it has risen.</summary>
    private Rect Body { get; set; }

    public override void Awake() => home = Owner.LocalPosition.Y;

    public override void OnEnable()
    {
        isNew = true;
        Body = BodyAt(0f);
        Shown.Value.Add(this);
    }

    public override void OnDisable() => Shown.Value.Remove(this);

    public override void LateUpdate()
    {
        var wanted = 0f;
        Body = BodyAt(0f);
        while (!isFixed && wanted < Highest && InTheWay() is { } other)
        {
            wanted += (other.Body.MaxY - Body.Y) / Owner.Parent!.WorldScale.Y + Gap;
            Body = BodyAt(wanted);
        }
        // One that has just appeared is at its place at once.
        lift = isNew ? wanted : Maths.Lerp(lift, wanted, 1f - MathF.Exp(-Quickness * Clock.Delta));
        isNew = false;
        Owner.LocalPosition = Owner.LocalPosition with { Y = home + lift };
    }

    private KeepsClear? InTheWay()
    {
        var isBefore = true;
        foreach (var other in Shown.Value)
        {
            isBefore &= !ReferenceEquals(other, this);
            if ((isBefore || other.isFixed) && other.Body.Overlaps(Body))
                return other;
        }
        return null;
    }

    private Rect BodyAt(float height)
    {
        var parent = Owner.Parent!;
        var (place, scale) = (parent.ToWorld(Owner.LocalPosition with { Y = home + height }), parent.WorldScale);
        var body = paper == null
            ? Rect.Around(middle, size)
            : new Rect(paper.LocalPosition.X, paper.LocalPosition.Y, paper.LocalScale.X, paper.LocalScale.Y);
        return new Rect(place.X + body.X * scale.X, place.Y + body.Y * scale.Y, body.Width * scale.X, body.Height * scale.Y);
    }
}
