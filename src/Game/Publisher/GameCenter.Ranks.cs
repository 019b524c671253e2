namespace Shopvane;

public partial class GameCenter
{
    /// <summary>Each edition of the game has its own leaderboards.</summary>
    public static string RankTypePrefix => GoogleSymble.isGoogle ? "AF" : "A";

    /// <summary>What the service abroad compares players by, whatever rules the caller names.</summary>
    private static string RulesAbroad => Json.Write(new OrderedMap
    {
        ["level"] = $"{SuperMarketMgr.Instance.curPriseLevel}", ["charge"] = $"{IAPManager_New.RechargeCount}",
    });

    public static void SetRanksT(RankType rank_type, float score, float score_ext, string black_ext_rules)
    {
        if (!PaymentSDK.IsNetworkOpen())
            return;
        var name = $"{RankTypePrefix}_{rank_type}";
        if (GoogleSymble.isGoogle)
            Overseas?.setRanksT(name, score, score_ext, RulesAbroad, static answer => Log.Info("SetRanksTCallback : " + answer));
        else
            Sdk?.setRanksT(name, score, score_ext, black_ext_rules, static (s, ext, answer) => Log.Info($"SetRanksTCallback : {s} {ext} {answer}"));
    }

    /// <summary>Asks for a leaderboard.</summary>
    public static void GetRanksT(RankType rank_type, int limit, string black_ext_rules, Action<string> show)
    {
        if (!PaymentSDK.IsNetworkOpen())
            return;
        var name = $"{RankTypePrefix}_{rank_type}";
        if (GoogleSymble.isGoogle)
            Overseas?.getRanksT(name, limit, RulesAbroad, show);
        else
            Sdk?.getRanksT(name, limit, black_ext_rules, show);
    }

    /// <summary>Tells the publisher abroad the player's name, which its pages show.</summary>
    public static void UpdateUserInfo(string nickname, string phone)
    {
        if (GoogleSymble.isGoogle && PaymentSDK.IsNetworkOpen())
            Overseas?.updateUserInfo(phone, nickname, static answer => Log.Info("UpdateUserInfoCallback : " + answer));
    }
}
