using QXFamily;

namespace QXGame;

public sealed partial class FmRequest
{
    private const float ConnectSeconds = 5f;

    /// <summary>Connects if need be, while a notice asks the player to wait, then calls back. Tells the player when that fails.</summary>
    public static void WhenConnected(Action ready)
    {
        if (SocketManager.Instance is { } session)
            WhenConnected(session, refusal =>
            {
                if (refusal.Length > 0)
                    FamilyNetTip.ShowTip(refusal);
                else
                    ready();
            });
    }

    /// <summary>Sends a request that must not get lost: connects first if need be, and shows a notice until the answer has come.</summary>
    /// <param name="sendProto">The number of the operation.</param>
    /// <param name="responProto">The number of the answer to wait for; below 1 any answer counts.</param>
    /// <param name="successCallback">Gets the number of the answer.</param>
    /// <param name="timeOutCallback">Called when the request could not be sent or was not answered. The player is told as well.</param>
    /// <param name="format">The types of the values, one letter for each.</param>
    /// <param name="values">What the operation needs to know.</param>
    public static void SendWithReconnect(
        uint sendProto, int responProto, Action<int>? successCallback, Action? timeOutCallback, string format = "", params object?[] values)
    {
        if (!SocketManager.IsNetworkOpen || SocketManager.Instance is not { } session)
        {
            QxLog.Info("net", "连接服务器失败，请稍后重试");
            FamilyNetTip.TellFailure();
            timeOutCallback?.Invoke();
            return;
        }
        WhenConnected(session, refusal =>
        {
            if (refusal.Length > 0)
            {
                QxLog.Info("net", refusal);
                Fail(refusal);
                return;
            }
            FamilyHelper.SendMsg(sendProto, Finish, () => Fail(GameText.Of("net_server_failed")), format, values);
        });

        void Finish(int code)
        {
            if (responProto >= 1 && code != responProto)
                return;
            FamilyNetTip.Close();
            successCallback?.Invoke(code);
        }

        void Fail(string text)
        {
            timeOutCallback?.Invoke();
            session.Disconnect();
            FamilyNetTip.ShowTip(text);
        }
    }

    /// <param name="call">Gets an empty text when the notice has gone and the caller may send, else what to tell the player.</param>
    private static void WhenConnected(SocketManager session, Action<string> call)
    {
        var isAnswered = false;
        FamilyNetTip.Open();
        FamilyBackgroundMgr.WaitTime(ConnectSeconds, () =>
        {
            // The player is waiting, so this must not take any longer.
            if (!isAnswered && SocketManager.socketState == SocketManager.SOCKET_CONNECTING && session != null)
                session.Disconnect();
        });
        session.TrySend(refusal =>
        {
            isAnswered = true;
            if (refusal.Length == 0)
                FamilyNetTip.Close();
            call(refusal);
        });
    }
}
