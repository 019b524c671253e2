namespace Shopvane;

public partial class GameCenter
{
    /// <summary>Until the lists are built a score is only noted.</summary>
    public static void SetRanksT(RankType rank_type, float score, float score_ext, string black_ext_rules) => Log.Info($"Score {rank_type}: {score}");
}
