namespace Shopvane.Engine;

/// <summary>Shows which part of a long list is in view, and takes the player to another part. Hidden when the whole list fits.</summary>
public class ScrollBar : Component
{
    private const float LeastThumb = 40f;

    public DraggablePanel list = null!;
    public SceneObject shown = null!;
    public SceneObject thumb = null!;

    /// <summary>In UI units.</summary>
    public float height = 300f;

    [Callable]
    public void OnPress(bool pressed)
    {
        if (pressed)
            Follow();
    }

    [Callable]
    public void OnDrag() => Follow();

    public override void LateUpdate()
    {
        var (length, view, at) = list.Extent;
        shown.Active = length > view + 1f;
        if (!shown.Active)
            return;
        var size = MathF.Max(LeastThumb, height * view / length);
        thumb.LocalScale = thumb.LocalScale with { Y = size };
        thumb.LocalPosition = thumb.LocalPosition with { Y = (height - size) * (0.5f - Maths.Clamp01(at / (length - view))) };
    }

    private void Follow()
    {
        if (!shown.Active || Pointer.PlaceIn(Owner) is not { } point)
            return;
        var room = height - thumb.LocalScale.Y;
        list.ShowFrom(Maths.Clamp01(0.5f - point.Y / room));
    }
}
