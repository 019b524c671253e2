namespace Shopvane;

/// <summary>Contests between players abroad. If the publisher has none, each question is answered at once with an empty text.</summary>
public static class CommonPVPRank
{
    private static IPvpSdk? Sdk => GameCenter.Overseas as IPvpSdk;

    /// <summary>Saves how strong the player is in a fight, for rivals who come while the player is away.</summary>
    public static void SetPvpArchive(string jsonData, Action<string> callback) => Ask(callback, sdk => sdk.setPvpArchiveT(jsonData, callback));

    public static void GetPvpArchive(string rank_type, Action<string> callback) => Ask(callback, sdk => sdk.getPvpArchiveT(rank_type, callback));

    /// <param name="getOldRank">Whether to get the ranks of the last season.</param>
    public static void GetPvpRank(string rank_type, int startRank, int endRank, bool getOldRank, Action<string> callback) =>
        Ask(callback, sdk => sdk.getPvpRankT(rank_type, startRank, endRank, getOldRank, callback));

    public static void SetPvpRank(string rank_type, float scoreChange, Action<string> callback) =>
        Ask(callback, sdk => sdk.setPvpRankT(rank_type, scoreChange, callback));

    /// <param name="fuid">The id of the player to meet.</param>
    public static void GetPvpRival(string rank_type, string fuid, Action<string> callback) =>
        Ask(callback, sdk => sdk.getPvpRivalT(rank_type, fuid, callback));

    /// <summary>Finds players with a similar score.</summary>
    public static void GetPvpUserList(string rank_type, float score, Action<string> callback) =>
        Ask(callback, sdk => sdk.getPvpNearUsersT(rank_type, score, callback));

    /// <summary>Calls any other function of the service by its name. An answer that doesn't name the action is ignored.</summary>
    public static void getCommonPVPData(string action, OrderedMap? param, Action<string> callback) =>
        Sdk?.getCommonDataT(action, param is null ? "" : Json.Write(param), answer =>
        {
            if (SavedValue.Read(Json.ReadMap(answer) ?? [], "actionCode", "") == action)
                callback(answer);
        });

    private static void Ask(Action<string> callback, Action<IPvpSdk> ask)
    {
        if (Sdk is { } sdk)
            ask(sdk);
        else
            callback("");
    }
}
