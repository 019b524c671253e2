using Shopvane.Engine;

namespace QXGame;

/// <summary>Requests to the game logic server. Until the connection is built they are only noted.</summary>
public static class FmRequest
{
    public static void Send(uint msgID, string _format = "", params object[] _values) =>
        Log.Info($"Request {msgID} has no game server to go to");
}
