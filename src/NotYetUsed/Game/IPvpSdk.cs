namespace Shopvane;

/// <summary>What the publisher's service abroad can do beyond <see cref="IOverseasSdk"/>, where it lets players compete.</summary>
public interface IPvpSdk
{
    void setPvpArchiveT(string jsonData, Action<string> answer);

    void getPvpArchiveT(string rank_type, Action<string> answer);

    void getPvpRankT(string rank_type, int startRank, int endRank, bool getOldRank, Action<string> answer);

    void setPvpRankT(string rank_type, float scoreChange, Action<string> answer);

    void getPvpRivalT(string rank_type, string fuid, Action<string> answer);

    void getPvpNearUsersT(string rank_type, float score, Action<string> answer);

    /// <param name="param">A JSON object, or empty.</param>
    /// <param name="answer">Gets a JSON object with the action as "actionCode".</param>
    void getCommonDataT(string action, string param, Action<string> answer);
}
