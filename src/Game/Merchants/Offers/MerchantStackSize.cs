namespace Shopvane;

/// <summary>How many of a good merchants want at once, by its difficulty.</summary>
public static class MerchantStackSize
{
    public static ProtoMerchantStackSizeCalculationTable? Find(int difficulty) =>
        WQProtoDatabase.All<ProtoMerchantStackSizeCalculationTable>().FirstOrDefault(row => row.difficulty == difficulty && row.merchantType == "normal");

    /// <param name="row">The row for the good's difficulty.</param>
    /// <param name="levels">How many levels ago the good became available.</param>
    /// <param name="have">How many the player holds. The amount is drawn close to this.</param>
    /// <param name="isCapped">Whether the row's largest amount is the limit.</param>
    public static int Draw(ProtoMerchantStackSizeCalculationTable row, int levels, int have, bool isCapped)
    {
        var least = row.startMinSize + Growth(levels, row.minSizeInc, row.levelToMinInc);
        var most = row.startMaxSize + Growth(levels, row.maxSizeInc, row.levelToMaxInc);
        var half = (most - least) / 2;
        var (from, to) = (Math.Max(have - half, least), Math.Min(have + half, most));
        if (have + half <= least)
            (from, to) = (least, least);
        else if (have - half >= most)
            (from, to) = (have - half, have - half);
        if (isCapped)
            (from, to) = (Math.Min(from, row.max), Math.Min(to, row.max + 1));
        return Rng.Range(from, to);
    }

    private static int Growth(int levels, float size, int perLevels) => perLevels == 0 ? 0 : (int)MathF.Round(levels * size / perLevels);
}
