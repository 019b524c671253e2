namespace Shopvane.LocalServices;

/// <summary>Interpolates between points. After the last one the value stays the same.</summary>
internal static class Curve
{
    public static float At(float[] xs, float[] ys, float x)
    {
        for (var i = 1; i < xs.Length; i++)
            if (x <= xs[i])
                return ys[i - 1] + (ys[i] - ys[i - 1]) * (x - xs[i - 1]) / (xs[i] - xs[i - 1]);
        return ys[^1];
    }
}
