using QXGame;

namespace QXFamily;

/// <summary>Sends requests whose answer the player waits for, with a notice that says so. Not only families use it.</summary>
public static class FamilyHelper
{
    /// <summary>Opens the family's hall, or the list of families that could be joined.</summary>
    public static void TryEnterFamily() => TryEnterFamily(
        static () => WQUIManager.Instance?.OpenCustomDialog<FamilyMainPanel>(),
        static () => WQUIManager.Instance?.OpenCustomDialog<FamilyListPanel>());

    /// <param name="enter">Called if the player belongs to a family.</param>
    /// <param name="join">Called if the player belongs to none.</param>
    internal static void TryEnterFamily(Action enter, Action join)
    {
        if (WQLevelManager.CurLevel < RanklistPanel.FamilyLevel)
            MarketTools.Notice("family_level_short");
        else
            Send(NetProtocols.C_UI_ALLY_INFORMATION_VIEW, answer =>
            {
                if (answer == NetProtocols.UI_TYPE_VIEW_ALLY)
                {
                    enter();
                    return;
                }
                // The player may have left the family without getting the answer.
                if (FamilyInfoMgr.Instance.HasFamily)
                    FamilyInfoMgr.Instance.QuitOrRemoveFamily();
                join();
            });
    }

    /// <summary>Sends a request; connects first if need be.</summary>
    public static void Send(uint protocleId, Action<int>? finish = null, Action? timeout = null, string format = "", params object?[] values) =>
        FmRequest.SendWithReconnect(protocleId, -1, finish, timeout, format, values);

    /// <summary>Sends a request over the present connection.</summary>
    /// <param name="protocleId">The number of the operation.</param>
    /// <param name="finish">Called with the number of every answer until the notice closes.</param>
    /// <param name="timeout">Called when no answer came in time; null to tell the player.</param>
    public static void SendMsg(uint protocleId, Action<int>? finish, Action? timeout, string format = "", params object?[] values)
    {
        FamilyNetTip.Open();
        if (FamilyNetTip.instance is { } tip)
            (tip.request, tip.finishCallback, tip.timeoutCallback) = (protocleId, finish, timeout ?? FamilyNetTip.TellFailure);
        FmRequest.Send(protocleId, format, values);
    }

    /// <summary>Whether a message answers a request. The server also sends messages that nobody has asked for, and they must not end a wait.</summary>
    public static bool IsAnswer(uint request, int code) => request switch
    {
        NetProtocols.C_UI_ALLY_INFORMATION_VIEW => code is NetProtocols.UI_TYPE_VIEW_ALLY or NetProtocols.UI_TYPE_VIEW_ALLY_LIST,
        NetProtocols.C_UI_ALLY_LIST_VIEW => code == NetProtocols.UI_TYPE_VIEW_ALLY_LIST,
        NetProtocols.C_UI_ALLY_ROLE_LIST_VIEW => code == NetProtocols.UI_TYPE_VIEW_ALLY_ROLES,
        NetProtocols.C_UI_CREATE_ALLY or NetProtocols.C_UI_ALLY_APPLY
            or NetProtocols.C_UI_ALLY_TASK_COMMIT or NetProtocols.C_UI_ALLY_SELF_EXIT
            or NetProtocols.C_UI_ALLY_INVITE_RESULT or NetProtocols.C_UI_ALLY_ROLE_POST_CHANGE
            or NetProtocols.C_UI_ALLY_CHAT_OPEN or NetProtocols.C_UI_ALLY_RED_DRAW
            or NetProtocols.C_UI_PACK_CLICK or NetProtocols.C_UI_PACK_OPEN => code == request,
        NetProtocols.C_UI_SEND_SYS_TIME => code == NetProtocols.UI_TYPE_SYS_TIME,
        NetProtocols.C_UI_ALLY_RED_VIEW => code == NetProtocols.UI_TYPE_VIEW_RED_ROLES,
        _ => true,
    };
}
