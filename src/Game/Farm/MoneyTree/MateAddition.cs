namespace Shopvane;

/// <summary>What a helper of one level adds to work on the farm, in thousandths.</summary>
public sealed class MateAddition
{
    /// <summary>The ids of the helper who guards the built-in friend's tree, the one who makes trees bear more, and the one who is good at raids.</summary>
    public const int MA_VASH = 0, MA_TOBO_DA = 3, MA_TOBO_ER = 6;

    private const int BestMood = 100, GoodMood = 50;

    public int id;

    [Column("level")] public int lv;

    [Column("min")] public int percentMin;

    [Column("max")] public int percentMax;

    /// <param name="mood">The helper's mood, from 0 to 100. A happy helper does more.</param>
    public float GetPercent(int mood)
    {
        var middle = (percentMin + percentMax) / 2f;
        return mood switch
        {
            BestMood => percentMax,
            >= GoodMood => Rng.Range(middle, percentMax),
            > 0 => Rng.Range(percentMin, middle),
            _ => percentMin,
        };
    }
}
