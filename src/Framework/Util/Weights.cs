namespace Shopvane;

/// <summary>Draws one of several things, each as often as its weight says.</summary>
public static class Weights
{
    /// <param name="count">How many things there are.</param>
    /// <param name="weights">Of the first ones.</param>
    /// <param name="others">The weight of those that have none there.</param>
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
