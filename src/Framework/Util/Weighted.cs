namespace Shopvane;

/// <summary>Draws in which some things come more often than others.</summary>
public static class Weighted
{
    /// <returns>Null when nothing has any weight.</returns>
    public static T? Pick<T>(IEnumerable<T> things, Func<T, int> weight) => Pick(things, weight, static all => Rng.Range(0, all));

    /// <param name="random">Returns a number from 0 to below the one that it gets.</param>
    public static T? Pick<T>(IEnumerable<T> things, Func<T, int> weight, Func<int, int> random)
    {
        var all = things.ToList();
        var draw = random(all.Sum(weight));
        return all.Find(thing => (draw -= weight(thing)) < 0);
    }

    /// <returns>Null when nothing has any weight.</returns>
    public static T? Pick<T>(IEnumerable<T> things, Func<T, float> weight)
    {
        var all = things.Where(thing => weight(thing) > 0f).ToList();
        var draw = Rng.Range(0f, all.Sum(weight));
        var drawn = all.FindIndex(thing => (draw -= weight(thing)) <= 0f);
        // Sums of fractions are not exact: what may be left over belongs to the last.
        return drawn < 0 ? all.LastOrDefault() : all[drawn];
    }

    /// <summary>Draws an index; 0 when nothing has any weight.</summary>
    /// <param name="count">The number of things.</param>
    /// <param name="weights">The weights of the first things.</param>
    /// <param name="others">The weight of all others.</param>
    public static int PickIndex(int count, float[] weights, float others = 0f) =>
        Pick(Enumerable.Range(0, count), i => i < weights.Length ? weights[i] : others);
}
