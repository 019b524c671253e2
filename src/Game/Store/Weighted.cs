namespace Shopvane;

/// <summary>Draws in which some things come more often than others.</summary>
public static class Weighted
{
    /// <returns>Null when nothing has any weight.</returns>
    public static T? Pick<T>(IEnumerable<T> things, Func<T, int> weight)
    {
        var all = things.ToList();
        var draw = Rng.Range(0, all.Sum(weight));
        return all.Find(thing => (draw -= weight(thing)) < 0);
    }
}
