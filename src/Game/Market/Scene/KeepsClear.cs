namespace Shopvane;

/// <summary>
/// Keeps a bubble over the market from covering others: it rises a little above those that were there
/// first. Where that isn't enough, it fades out until there is room, as it does during a celebration.
/// </summary>
public class KeepsClear : Component
{
    private const float Gap = 2f;

    /// <summary>How far a bubble may rise. Any higher, nobody could tell whose it is.</summary>
    private const float Highest = 70f;

    /// <summary>The height where the HUD's counters begin, as a share of the window.</summary>
    private const float BelowHud = 0.91f;

    private const float Quickness = 9f;

    private static readonly PerRun<List<KeepsClear>> Shown = new(static () => []);

    private float home, lift;
    private bool isNew, isRoom;
    private Panel? panel;
    private List<BoxCollider> tapped = [];

    /// <summary>The size of the bubble's body, whose middle is given relative to its object.</summary>
    public Vector2 size = new(54f, 64f);

    public Vector2 middle;

    /// <summary>The paper of a speech bubble, which fits its text and gives the body its size. Its position is its lower left corner.</summary>
    public SceneObject? paper;

    /// <summary>How many speeches, or how many presents, can be seen at a time. The others wait.</summary>
    public int most = 3;

    /// <summary>Whether the bubble stays where it is, so that the others have to make room.</summary>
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
        tapped = [.. Owner.Components.OfType<BoxCollider>()];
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
            && !FirstLook.IsOn
            && MarketHud.Instance.Alive()?.LevelUpShow is not { Owner.ActiveInHierarchy: true };
        // A bubble that has just appeared goes to its place at once.
        var pace = isNew ? 1f : 1f - MathF.Exp(-Quickness * Clock.Delta);
        if (isRoom)
            lift = Maths.Lerp(lift, wanted, pace);
        panel.alpha = Maths.Lerp(panel.alpha, isRoom ? 1f : 0f, pace);
        // As long as it is seen well, it can still be tapped.
        foreach (var area in tapped)
            area.Enabled = isRoom || panel.alpha > 0.5f;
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

    /// <summary>Whether the bubble is below the HUD's counters and, if it holds a text, not cut off at the sides of the window.</summary>
    private bool IsInView()
    {
        if (Camera.Showing(Owner.Layer) is not { } camera)
            return true;
        var corner = camera.WorldToViewport(new Vector3(Body.X, Body.MaxY, Owner.Position.Z));
        return corner.Y < BelowHud && (paper == null || corner.X > 0f && camera.WorldToViewport(new Vector3(Body.MaxX, Body.MaxY, Owner.Position.Z)).X < 1f);
    }

    private Rect BodyAt(float height)
    {
        // A fixed bubble may be shrinking away, so its current size counts. All others will soon have their full size.
        var (place, scale) = isFixed
            ? (Owner.Position, Owner.WorldScale)
            : (Owner.Parent!.ToWorld(Owner.LocalPosition with { Y = home + height }), Owner.Parent.WorldScale);
        var body = paper == null
            ? Rect.Around(middle, size)
            : new Rect(paper.LocalPosition.X, paper.LocalPosition.Y, paper.LocalScale.X, paper.LocalScale.Y);
        return new Rect(place.X + body.X * scale.X, place.Y + body.Y * scale.Y, body.Width * scale.X, body.Height * scale.Y);
    }
}
