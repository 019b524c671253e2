namespace Shopvane;

public static class RankTypes
{
    /// <summary>Whether only members of a family have a place in this list.</summary>
    public static bool IsOfFamilies(this RankType type) => type is RankType.FAMILYLEVEL or RankType.FAMILYPERSONCONTRIBUTTION or RankType.FAMILYREDPACK;

    public static bool IsOfMarkets(this RankType type) => type is RankType.MARKETLEVEL or RankType.MARKETSELL;

    /// <summary>Whether this list is still to come: nobody keeps it yet.</summary>
    public static bool IsToCome(this RankType type) => type is RankType.TAONIU or RankType.COINTREE;
}
