using QXGame;

namespace QXFamily;

/// <summary>Everybody's way to ask the game server for something that the player waits for, not only of families: a notice tells them to wait.</summary>
public static class FamilyHelper
{
    /// <summary>Into the hall, or to the families that could be joined.</summary>
    public static void TryEnterFamily() => TryEnterFamily(
        static () => WQUIManager.Instance?.OpenCustomDialog<FamilyMainPanel>(),
        static () => WQUIManager.Instance?.OpenCustomDialog<FamilyListPanel>());

    /// <param name="enter">For who belongs to a family.</param>
    /// <param name="join">For everybody else.</param>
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
                // The answer to a farewell may have been lost.
                if (FamilyInfoMgr.Instance.HasFamily)
                    FamilyInfoMgr.Instance.QuitOrRemoveFamily();
                join();
            });
    }

    /// <summary>Connects first when need be.</summary>
    public static void Send(uint protocleId, Action<int>? finish = null, Action? timeout = null, string format = "", params object?[] values) =>
        FmRequest.SendWithReconnect(protocleId, -1, finish, timeout, format, values);

    /// <summary>Sends on the connection that is there.</summary>
    /// <param name="protocleId">The number of the operation.</param>
    /// <param name="finish">Hears the number of every answer until the notice closes.</param>
    /// <param name="timeout">Called when none came in time. Null tells the player.</param>
    public static void SendMsg(uint protocleId, Action<int>? finish, Action? timeout, string format = "", params object?[] values)
    {
        FamilyNetTip.Open();
        if (FamilyNetTip.instance is { } tip)
            (tip.request, tip.finishCallback, tip.timeoutCallback) = (protocleId, finish, timeout ?? FamilyNetTip.TellFailure);
        FmRequest.Send(protocleId, format, values);
    }

    /// <summary>The server tells things of its own accord too: they end nobody's waiting.</summary>
    public static bool IsAnswer(uint request, int code) => request switch
    {
        NetProtocols.C_UI_ALLY_INFORMATION_VIEW => code is NetProtocols.UI_TYPE_VIEW_ALLY or NetProtocols.UI_TYPE_VIEW_ALLY_LIST,
        NetProtocols.C_UI_ALLY_LIST_VIEW => code == NetProtocols.UI_TYPE_VIEW_ALLY_LIST,
        NetProtocols.C_UI_ALLY_ROLE_LIST_VIEW => code == NetProtocols.UI_TYPE_VIEW_ALLY_ROLES,
        NetProtocols.C_UI_CREATE_ALLY or NetProtocols.C_UI_ALLY_APPLY
            or NetProtocols.C_UI_ALLY_TASK_COMMIT or NetProtocols.C_UI_ALLY_SELF_EXIT
            or NetProtocols.C_UI_ALLY_INVITE_RESULT or NetProtocols.C_UI_ALLY_ROLE_POST_CHANGE
            or NetProtocols.C_UI_ALLY_CHAT_OPEN or NetProtocols.C_UI_ALLY_RED_DRAW => code == request,
        NetProtocols.C_UI_SEND_SYS_TIME => code == NetProtocols.UI_TYPE_SYS_TIME,
        NetProtocols.C_UI_ALLY_RED_VIEW => code == NetProtocols.UI_TYPE_VIEW_RED_ROLES,
        _ => true,
    };
}
