namespace Shopvane;

/// <summary>Asks the game's web server about money trees.</summary>
public sealed partial class MoneyTreeManager
{
    private const int Success = 1;

    private bool hasGotStateConnectDone;

    /// <summary>Asks for the player's tree, until the server has answered once. Called when the farm is there, and when the game has come online.</summary>
    public void AskOnceOnline()
    {
        if (hasGotStateConnectDone || !SocketManager.IsOnline())
            return;
        // The account may have become known only now.
        if (myState is not null)
            myState.uid = SocialNet.UserID;
        Request(SocialNet.UserID, (tree, isAnswered) =>
        {
            hasGotStateConnectDone |= isAnswered;
            if (tree is null)
                return;
            myState = tree;
            if (!WQGameManager.VisitMode)
                ReturnHome();
        });
    }

    /// <summary>Asks for the player's tree again, after something has happened to it that only the server knows.</summary>
    /// <param name="failed">Called when no answer comes.</param>
    public void LookAgain(Action? failed = null) => Request(SocialNet.UserID, (tree, isAnswered) =>
    {
        if (!isAnswered)
            failed?.Invoke();
        else if (this != null)
        {
            // Null if nothing is planted.
            myState = tree;
            if (!WQGameManager.VisitMode)
                ReturnHome();
        }
    });

    /// <param name="uid">The id of the tree's owner.</param>
    /// <param name="callback">Gets null when there is no tree, or no answer.</param>
    public static void RequestTreeState(ulong uid, Action<MoneyTreeState?> callback) => Request(uid, (tree, _) => callback(tree));

    /// <summary>Asks for a tree as soon as the web server can be used.</summary>
    public static void TryRequestTreeState(ulong uid, Action<MoneyTreeState?> callback) => SocketManager.TrySendWeb(problem =>
    {
        if (problem.Length == 0)
            RequestTreeState(uid, callback);
        else
            callback(null);
    });

    /// <summary>Sends a command such as "logic=TreeHarvest&amp;id=7".</summary>
    /// <param name="command">The command, along with its values.</param>
    /// <param name="done">Gets the answer of a command that was carried out.</param>
    /// <param name="failed">Is told whether there was an answer at all.</param>
    public static void Send(string command, Action<OrderedMap> done, Action<bool> failed)
    {
        if (SocialNet.ip.Length == 0)
        {
            failed(false);
            return;
        }
        var number = RequestNumbers.Take(command);
        new HTTP.Request("GET", $"{SocialNet.WEB_URL}?{command}&{RequestNumbers.Key}={number}").Send(request =>
        {
            var answer = SocialNet.checkRequestForErrors(request, isTip: false) ? null : Json.ReadMap(request.response!.Text);
            if (answer is null)
                RequestNumbers.Keep(command, number);
            if (answer is not null && SavedValue.Read(answer, "status", 0) == Success)
            {
                done(answer);
                return;
            }
            QxLog.Info("net", $"money tree error: {command}: {answer?.GetValueOrDefault("message") ?? request.exception?.Message}");
            failed(answer is not null);
        });
    }

    /// <param name="uid">The id of the tree's owner.</param>
    /// <param name="callback">Gets the tree, and whether the server answered.</param>
    private static void Request(ulong uid, Action<MoneyTreeState?, bool> callback) => Send(
        $"logic=TreeStatus&id={uid}",
        answer => callback(MoneyTreeState.ParseTreeJson(answer) is { } tree && tree.uid == uid ? tree : null, true),
        isAnswered => callback(null, isAnswered));
}
