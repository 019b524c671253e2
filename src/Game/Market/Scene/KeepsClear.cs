namespace Shopvane;

/// <summary>
/// A bubble over the market that covers no other: it rises a little above those that were there before it. Where that is not enough,
/// it fades until there is room, and until a celebration is over.
/// </summary>
public class KeepsClear : Component
{
    private const float Gap = 2f;

    /// <summary>Higher up nobody sees any more whose bubble it is.</summary>
    private const float Highest = 70f;

    /// <summary>The HUD's counters begin there, seen from the window's foot.</summary>
    private const float BelowHud = 0.91f;

    private const float Quickness = 9f;

    private static readonly PerRun<List<KeepsClear>> Shown = new(static () => []);

    private float home, lift;
    private bool isNew, isRoom;
    private Panel? panel;
    private BoxCollider? tapped;

    /// <summary>The bubble's body, seen from its object.</summary>
    public Vector2 size = new(54f, 64f);

    public Vector2 middle;

    /// <summary>Takes the body's size from a paper that fits its text; the paper's place is its lower left corner.</summary>
    public SceneObject? paper;

    /// <summary>So many speeches, or so many presents, can be seen at a time; the others wait.</summary>
    public int most = 3;

    /// <summary>Stays where it is: the others make room.</summary>
    public bool isFixed;

    /// <summary>Where the bubble is in the world, or will be once it has risen.</summary>
    private Rect Body { get; set; }

    /// <summary>Whether somebody says or offers something at a place in the market.</summary>
    public static bool IsBubbleIn(Rect place)
    {
        foreach (var bubble in Shown.Value)
            if (!bubble.isFixed && bubble.isRoom && bubble.Body.Overlaps(place))
                return true;
        return false;
    }

    public override void Awake()
    {
        home = Owner.LocalPosition.Y;
        if (isFixed)
            return;
        panel = Owner.GetOrAdd<Panel>();
        tapped = Get<BoxCollider>();
    }

    public override void OnEnable()
    {
        isNew = isRoom = true;
        Body = BodyAt(0f);
        Shown.Value.Add(this);
    }

    public override void OnDisable() => Shown.Value.Remove(this);

    public override void LateUpdate()
    {
        Body = BodyAt(0f);
        if (panel == null)
            return;
        var wanted = 0f;
        if (InTheWay() is { } other)
        {
            wanted = (other.Body.MaxY - Body.Y) / Owner.Parent!.WorldScale.Y + Gap;
            Body = BodyAt(wanted);
        }
        isRoom = wanted < Highest
            && InTheWay() == null
            && IsInView()
            && AlikeBefore() < most
            && MarketHud.Instance.Alive()?.LevelUpShow is not { Owner.ActiveInHierarchy: true };
        // One that has just appeared is at its place at once.
        var pace = isNew ? 1f : 1f - MathF.Exp(-Quickness * Clock.Delta);
        if (isRoom)
            lift = Maths.Lerp(lift, wanted, pace);
        panel.alpha = Maths.Lerp(panel.alpha, isRoom ? 1f : 0f, pace);
        if (tapped != null)
            tapped.Enabled = isRoom;
        isNew = false;
        Owner.LocalPosition = Owner.LocalPosition with { Y = home + lift };
    }

    private KeepsClear? InTheWay()
    {
        var isBefore = true;
        foreach (var other in Shown.Value)
        {
            isBefore &= !ReferenceEquals(other, this);
            if ((isBefore || other.isFixed) && other.isRoom && other.Body.Overlaps(Body))
                return other;
        }
        return null;
    }

    private int AlikeBefore()
    {
        var count = 0;
        foreach (var other in Shown.Value)
        {
            if (ReferenceEquals(other, this))
                break;
            if (!other.isFixed && other.isRoom && other.paper == null == (paper == null))
                count++;
        }
        return count;
    }

    /// <summary>Below the HUD's counters; and nobody can read half a sentence at the window's edge.</summary>
    private bool IsInView()
    {
        if (Camera.Showing(Owner.Layer) is not { } camera)
            return true;
        var corner = camera.WorldToViewport(new Vector3(Body.X, Body.MaxY, Owner.Position.Z));
        return corner.Y < BelowHud && (paper == null || corner.X > 0f && camera.WorldToViewport(new Vector3(Body.MaxX, Body.MaxY, Owner.Position.Z)).X < 1f);
    }

    private Rect BodyAt(float height)
    {
        // A fixed one may shrink away; one that pops up will soon have its full size.
        var (place, scale) = isFixed
            ? (Owner.Position, Owner.WorldScale)
            : (Owner.Parent!.ToWorld(Owner.LocalPosition with { Y = home + height }), Owner.Parent.WorldScale);
        var body = paper == null
            ? Rect.Around(middle, size)
            : new Rect(paper.LocalPosition.X, paper.LocalPosition.Y, paper.LocalScale.X, paper.LocalScale.Y);
        return new Rect(place.X + body.X * scale.X, place.Y + body.Y * scale.Y, body.Width * scale.X, body.Height * scale.Y);
    }
}
