namespace Shopvane.Engine;

/// <summary>How a change speeds up and slows down.</summary>
public enum Ease
{
    OutQuad,
    Linear,
    InQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InSine,
    OutSine,
    InOutSine,
    InBack,
    OutBack,
    OutElastic,
    InBounce,
    OutBounce,
    InExpo,
    OutExpo,
    InOutElastic,
}

public static class Eases
{
    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.InQuad => t * t,
        Ease.InOutQuad => t < 0.5f ? 2f * t * t : 1f - 2f * (1f - t) * (1f - t),
        Ease.InCubic => t * t * t,
        Ease.OutCubic => 1f - (1f - t) * (1f - t) * (1f - t),
        Ease.InOutCubic => t < 0.5f ? 4f * t * t * t : 1f - 4f * (1f - t) * (1f - t) * (1f - t),
        Ease.InSine => 1f - MathF.Cos(t * MathF.PI / 2f),
        Ease.OutSine => MathF.Sin(t * MathF.PI / 2f),
        Ease.InOutSine => 0.5f - MathF.Cos(t * MathF.PI) / 2f,
        Ease.InBack => t * t * (2.70158f * t - 1.70158f),
        Ease.OutBack => 1f + (t - 1f) * (t - 1f) * (2.70158f * (t - 1f) + 1.70158f),
        Ease.OutElastic => t is 0f or 1f ? t : MathF.Pow(2f, -10f * t) * MathF.Sin((t * 10f - 0.75f) * MathF.Tau / 3f) + 1f,
        Ease.InBounce => 1f - Bounce(1f - t),
        Ease.OutBounce => Bounce(t),
        Ease.InExpo => t is 0f or 1f ? t : MathF.Pow(2f, 10f * t - 10f),
        Ease.OutExpo => t is 0f or 1f ? t : 1f - MathF.Pow(2f, -10f * t),
        Ease.InOutElastic => t is 0f or 1f ? t : InOutElastic(t),
        _ => 1f - (1f - t) * (1f - t),
    };

    private static float InOutElastic(float t)
    {
        var wave = MathF.Sin((20f * t - 11.125f) * MathF.Tau / 4.5f);
        return t < 0.5f ? -MathF.Pow(2f, 20f * t - 10f) * wave / 2f : MathF.Pow(2f, 10f - 20f * t) * wave / 2f + 1f;
    }

    private static float Bounce(float t) => t switch
    {
        < 1f / 2.75f => 7.5625f * t * t,
        < 2f / 2.75f => 7.5625f * (t -= 1.5f / 2.75f) * t + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t -= 2.25f / 2.75f) * t + 0.9375f,
        _ => 7.5625f * (t -= 2.625f / 2.75f) * t + 0.984375f,
    };
}
