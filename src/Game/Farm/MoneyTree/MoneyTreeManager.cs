namespace Shopvane;

/// <summary>The player's money tree. It does not stand on the farm yet; what the server knows of it is asked once in each run.</summary>
public sealed class MoneyTreeManager : Singleton<MoneyTreeManager>
{
    private const int Success = 1;

    private bool hasGotStateConnectDone;

    /// <summary>Null until the server has told.</summary>
    public MoneyTreeState? myState { get; private set; }

    /// <summary>Called when the game is both loaded and online.</summary>
    public void AfterOnlineGetTreeState()
    {
        if (hasGotStateConnectDone)
            return;
        hasGotStateConnectDone = true;
        RequestTreeState(SocialNet.UserID, state => myState = state ?? myState);
    }

    /// <param name="uid">Whose tree.</param>
    /// <param name="callback">Gets null when there is none, or no answer.</param>
    public static void RequestTreeState(ulong uid, Action<MoneyTreeState?> callback)
    {
        if (SocialNet.ip.Length == 0)
        {
            callback(null);
            return;
        }
        new HTTP.Request("GET", $"{SocialNet.WEB_URL}?logic=TreeStatus&id={uid}").Send(request => callback(Read(request, uid)));
    }

    private static MoneyTreeState? Read(HTTP.Request request, ulong uid)
    {
        if (SocialNet.checkRequestForErrors(request, false))
        {
            QxLog.Info("net", $"get uid={uid} money tree state error: {request.exception?.Message}");
            return null;
        }
        if (Json.ReadMap(request.response!.Text) is not { } map || SavedValue.Read(map, "status", 0) != Success)
            return null;
        return MoneyTreeState.ParseTreeJson(map) is { } tree && tree.uid == uid ? tree : null;
    }
}
