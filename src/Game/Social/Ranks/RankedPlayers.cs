namespace Shopvane;

/// <summary>Looks up players of whom rankings, chats and the like only tell number and name. The web server knows the rest.</summary>
public static class RankedPlayers
{
    private static readonly PerRun<Dictionary<ulong, FriendInfo>> Known = new(static () => []);

    /// <summary>Calls back at once for a player who was looked up before, and never for somebody whom the server doesn't know.</summary>
    public static void Find(ulong id, Action<FriendInfo> found)
    {
        if (Known.Value.TryGetValue(id, out var known))
            found(known);
        else
            SocialNet.send(request =>
            {
                if (SocialNet.checkRequestForErrors(request, isTip: false)
                    || Json.ReadMap(request!.response!.Text) is not { } user || user.ContainsKey("error"))
                    return;
                found(Known.Value[id] = FriendInfo.Read(user));
            }, "logic=Friend&type=3&fid={0}", id);
    }
}
