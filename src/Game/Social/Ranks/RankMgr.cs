using QXFamily;

namespace QXRanking;

/// <summary>The latest rankings, both of the game server and of the publisher.</summary>
public sealed class RankMgr : Singleton<RankMgr>
{
    public List<FamilyRank> FamilyRanks { get; set; } = [];

    public FamilyRank? mSelfFamilyRank { get; set; }

    /// <summary>All lists but that of the families.</summary>
    public Dictionary<RankType, List<PlayerRank>> mRankList { get; } = [];

    /// <summary>The player's own place in each list.</summary>
    public Dictionary<RankType, PlayerRank> SelfRanks { get; } = [];

    /// <summary>Seconds until the next contest of a list whose contest is over.</summary>
    public Dictionary<RankType, int> mRankValid { get; } = [];
}
