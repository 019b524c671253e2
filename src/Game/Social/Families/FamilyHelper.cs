namespace QXFamily;

/// <summary>Sends requests to the game server while a notice tells the player to wait.</summary>
public static class FamilyHelper
{
    /// <summary>Where the HUD's button leads. The families' hall is still being built.</summary>
    public static void TryEnterFamily() => OpensLater.Tell("Family", "alliance");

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
            (tip.finishCallback, tip.timeoutCallback) = (finish, timeout ?? FamilyNetTip.TellFailure);
        FmRequest.Send(protocleId, format, values);
    }
}
