namespace QXFamily;

/// <summary>What a place in a list of the best is worth when its contest ends.</summary>
public class RankBonusConf
{
    /// <summary>A <see cref="RankType"/>.</summary>
    public int type;

    /// <summary>The places, both ends included; -1 leaves the end open.</summary>
    public int rankmin, rankmax;

    [Column(Separator = '|')] public List<Currency.Item> bonus = [];

    public bool IsFor(RankAward award) => type == (int)award.Type && rankmin <= award.Rank && (rankmax == -1 || rankmax >= award.Rank);
}
