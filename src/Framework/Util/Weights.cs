namespace Shopvane;

/// <summary>Draws one of several things at random, by their weights.</summary>
public static class Weights
{
    /// <param name="count">The number of things.</param>
    /// <param name="weights">The weights of the first things.</param>
    /// <param name="others">The weight of all others.</param>
    public static int Pick(int count, float[] weights, float others = 0f)
    {
        var all = 0f;
        for (var i = 0; i < count; i++)
            all += Of(i);
        var rest = Rng.Range(0f, 1f) * all;
        for (var i = 0; i < count; i++)
            if (Of(i) > 0f && (rest -= Of(i)) <= 0f)
                return i;
        return 0;

        float Of(int i) => i < weights.Length ? weights[i] : others;
    }
}
