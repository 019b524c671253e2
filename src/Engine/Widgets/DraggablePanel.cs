using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// A clipped panel whose content the player drags and that springs back inside. Touches reach it from a collider on its own
/// object, or from anything below it through <see cref="DragContent"/>.
/// </summary>
[Order(10)]
public class DraggablePanel : Component
{
    private const float SpringStrength = 13f;

    /// <summary>The list glides in steps that last this many seconds at most. In longer ones it would shoot far beyond its end.</summary>
    private const float LongestStep = 1f / 60f;

    /// <summary>UI units that one turn of the wheel moves.</summary>
    private const float WheelStep = 60f;

    /// <summary>What moves; the panel itself stays.</summary>
    public SceneObject? content;

    public bool horizontal;
    public bool vertical = true;

    /// <summary>Free room before and after the content, in UI units.</summary>
    public float margin;

    private Panel panel = null!;
    private Vector2 speed, start;
    private DragSpeed drag;
    private bool isHeld;
    private Vector2? springTo;

    /// <summary>Runs when the content has come to rest after a touch.</summary>
    public Action? OnSettled { get; set; }

    /// <summary>Whether the player is moving the content, or it still glides on from that.</summary>
    public bool IsRunning => isHeld || speed.LengthSquared() > 300f * 300f;

    /// <summary>The bounds of the whole content in its own space, when there are only objects for a part of it; otherwise null.</summary>
    internal Bounds? Whole { get; set; }

    /// <summary>How far the content has moved from its start.</summary>
    public Vector2 Scrolled => content is null ? Vector2.Zero : Now - start;

    /// <summary>How long the content is, how much of it is in view, and how much lies before that part.</summary>
    public (float Length, float View, float Before) Extent
    {
        get
        {
            var (bounds, clip) = (Bounds, panel.clip);
            return vertical ? (bounds.Size.Y, clip.Height, bounds.Max.Y - clip.MaxY) : (bounds.Size.X, clip.Width, clip.X - bounds.Min.X);
        }
    }

    private Vector2 Now => new(content!.LocalPosition.X, content.LocalPosition.Y);

    private Bounds Bounds
    {
        get
        {
            var room = new Vector3(horizontal ? margin : 0f, vertical ? margin : 0f, 0f);
            var bounds = Whole is { } whole ? new Bounds(whole.Center + content!.LocalPosition, whole.Size) : WidgetBounds.Of(content!, Owner);
            return new Bounds(bounds.Center, bounds.Size + 2f * room);
        }
    }

    public override void Awake()
    {
        panel = Owner.GetOrAdd<Panel>();
        if (content is { } c)
            start = new Vector2(c.LocalPosition.X, c.LocalPosition.Y);
    }

    /// <summary>Goes back to the start of the list.</summary>
    public void ResetPosition()
    {
        (speed, springTo) = (Vector2.Zero, null);
        Place(start);
    }

    /// <summary>Goes to a part of the list, from its start at 0 to its end at 1.</summary>
    public void ShowFrom(float part)
    {
        var (length, view, before) = Extent;
        var way = part * (length - view) - before;
        SpringTo(Now + (vertical ? new Vector2(0f, way) : new Vector2(-way, 0f)));
    }

    /// <summary>Springs to a position of the content.</summary>
    public void SpringTo(Vector2 place) => springTo = place;

    /// <summary>Springs until a point of the panel's own space is in the middle, or as near to it as the content allows.</summary>
    public void SpringToMiddle(Vector3 point)
    {
        if (content is null)
            return;
        var way = panel.clip.Center - new Vector2(point.X, point.Y);
        SpringTo(Inside(Now + new Vector2(horizontal ? way.X : 0f, vertical ? way.Y : 0f)));
    }

    [Callable]
    public void OnPress(bool pressed)
    {
        if (pressed)
        {
            (speed, springTo) = (Vector2.Zero, null);
            drag.Begin();
        }
        else if (isHeld)
        {
            speed = drag.End().AsVector2();
        }
        isHeld = pressed;
    }

    [Callable]
    public void OnDrag(Vector2 delta)
    {
        if (content is null || Pointer.IsStill)
            return;
        Pointer.TakeDrag();
        springTo = null;
        delta = new Vector2(horizontal ? delta.X : 0f, vertical ? delta.Y : 0f);
        // Beyond its end, the list follows the finger at half speed.
        if (Correction() != Vector2.Zero)
            delta /= 2f;
        Place(Now + delta);
        drag.Add(new Vector3(delta, 0f));
    }

    /// <summary>Called when the wheel turns over the panel or anything in it. A list that lies on its side moves with both directions.</summary>
    internal void Scroll(float turns, float across) =>
        springTo = Inside((springTo ?? Now) + WheelStep * (vertical ? new Vector2(0f, -turns) : new Vector2(turns - across, 0f)));

    public override void Update()
    {
        // What the finger came down on may be gone, and then doesn't tell that the finger has left.
        isHeld &= Pointer.IsDown;
        if (content is null || isHeld)
            return;
        var dt = Clock.UnscaledDelta;
        if (springTo is { } goal)
        {
            // Otherwise the list would glide on from its goal.
            speed = Vector2.Zero;
            var next = Vector2.Lerp(Now, goal, 1f - MathF.Exp(-SpringStrength * dt));
            if (Vector2.Distance(next, goal) < 0.5f)
                (next, springTo) = (goal, null);
            Place(next);
            if (springTo is null)
                OnSettled?.Invoke();
            return;
        }
        if (speed.LengthSquared() > 25f)
        {
            for (; dt > 0f; dt -= LongestStep)
                Glide(MathF.Min(dt, LongestStep));
        }
        else if (Correction() is var back && back != Vector2.Zero)
        {
            springTo = Now + back;
        }
    }

    private void Glide(float seconds)
    {
        Place(Now + speed * seconds);
        speed *= MathF.Exp(-4f * seconds);
        if (Correction() != Vector2.Zero)
            speed *= MathF.Exp(-20f * seconds);
    }

    private void Place(Vector2 place) => content!.LocalPosition = new Vector3(place, content.LocalPosition.Z);

    private Vector2 Inside(Vector2 place)
    {
        var now = Now;
        Place(place);
        var correction = Correction();
        Place(now);
        return place + correction;
    }

    /// <summary>How far the content must move to fill the panel again.</summary>
    private Vector2 Correction()
    {
        var (bounds, clip) = (Bounds, panel.clip);
        return new Vector2(
            horizontal ? Along(bounds.Min.X, bounds.Max.X, clip.X, clip.MaxX, startsLow: true) : 0f,
            vertical ? Along(bounds.Min.Y, bounds.Max.Y, clip.Y, clip.MaxY, startsLow: false) : 0f);

        static float Along(float min, float max, float clipMin, float clipMax, bool startsLow)
        {
            if (max - min <= clipMax - clipMin)
                return startsLow ? clipMin - min : clipMax - max;
            return min > clipMin ? clipMin - min : max < clipMax ? clipMax - max : 0f;
        }
    }
}
