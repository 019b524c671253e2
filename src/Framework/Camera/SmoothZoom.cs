namespace Shopvane;

/// <summary>
/// Follows the fingers or the wheel smoothly. The zoom is worked out in steps of 1/60 s, so that it goes as far at every frame rate, and each frame shows
/// its part of them.
/// </summary>
public sealed class SmoothZoom
{
    private const float StepSeconds = 1f / 60f;

    /// <summary>A smaller part of a step is only a rounding error.</summary>
    private const float LeastPart = 0.001f;

    private float ratio = 1f, velocity, stepLeft;

    /// <summary>By how much the player wants the view to grow with each step. This fades away by itself.</summary>
    public float Target { get; set; } = 1f;

    /// <summary>By how much the view grows in this frame; 1 while it rests.</summary>
    /// <param name="smoothTime">About how many seconds the zoom is behind the fingers.</param>
    public float Next(float smoothTime)
    {
        var growth = 1f;
        for (var frameLeft = Clock.UnscaledDelta / StepSeconds; frameLeft > LeastPart;)
        {
            if (stepLeft <= LeastPart)
            {
                ratio = Maths.SmoothDamp(ratio, Target, ref velocity, smoothTime, StepSeconds);
                Target = Maths.Lerp(Target, 1f, StepSeconds * 10f);
                stepLeft = 1f;
            }
            var part = MathF.Min(frameLeft, stepLeft);
            frameLeft -= part;
            stepLeft -= part;
            if (MathF.Abs(1f - ratio) > 0.001f)
                growth *= MathF.Pow(ratio, part);
            else
                velocity = 0f;
        }
        return growth;
    }
}
