namespace Shopvane;

/// <summary>Lets everything under it glow, such as the points that pull at a <see cref="BezierCurve"/>.</summary>
public class BallInit : Component
{
    public Color color;
    public float seconds = 1f;

    /// <summary>Fades to the colour and back, for ever.</summary>
    [Callable]
    public void PlayAnimPingPong()
    {
        foreach (var ball in Owner.GetAllInChildren<Renderer>())
            Tween.Colour(ball, color, seconds).Repeat(back: true);
    }
}
