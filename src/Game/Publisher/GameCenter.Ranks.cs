namespace Shopvane;

public partial class GameCenter
{
    /// <summary>The publisher's lists of the best players.</summary>
    public enum RankType
    {
        FAMILYLEVEL = 0,
        FARMLEVEL = 1,
        FAMILYPERSONCONTRIBUTTION = 2,
        FAMILYREDPACK = 3,
        MARKETLEVEL = 4,
        MARKETSELL = 5,
        TAONIU = 6,
    }

    /// <summary>Until the lists are built a score is only noted.</summary>
    public static void SetRanksT(RankType rank_type, float score, float score_ext, string black_ext_rules) => Log.Info($"Score {rank_type}: {score}");
}
