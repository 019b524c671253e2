namespace Shopvane;

/// <summary>A conversation on the screen. It is not open yet, so nobody asks who is online.</summary>
public static class PrivateChatItemScript
{
    /// <summary>The server's answer to whoever asked last.</summary>
    public static void SGotUserInfo(long uid, long cid, long eid, bool online) => QxLog.Info("net", $"Nobody waits to hear of player {uid}");
}
