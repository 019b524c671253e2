namespace Shopvane;

/// <summary>Shows something more to read, or to do, while the mouse is over its object.</summary>
public class ShowsOnHover : Component
{
    private const float Seconds = 0.12f;

    public Panel part;

    public override void OnDisable() => part.alpha = 0f;

    /// <summary>A player who taps it knows enough.</summary>
    [Callable]
    public void OnPress(bool pressed) => OnHover(inside: false);

    [Callable]
    public void OnHover(bool inside) => Tween.Alpha(part, inside ? 1f : 0f, Seconds).InRealTime();
}
