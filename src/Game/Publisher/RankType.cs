namespace Shopvane;

/// <summary>What players and families are ranked by.</summary>
public enum RankType
{
    FAMILYLEVEL = 0,
    FARMLEVEL = 1,
    FAMILYPERSONCONTRIBUTTION = 2,
    FAMILYREDPACK = 3,
    MARKETLEVEL = 4,
    MARKETSELL = 5,
    TAONIU = 6,
    COINTREE = 7,
}
