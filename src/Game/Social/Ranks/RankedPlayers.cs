namespace Shopvane;

/// <summary>Who stands behind the names in the lists of the best. The lists tell only a number; the web server knows the rest.</summary>
public static class RankedPlayers
{
    private static readonly PerRun<Dictionary<ulong, FriendInfo>> Known = new(static () => []);

    /// <summary>Tells at once about whom it knows already, and never about strangers.</summary>
    public static void Find(ulong id, Action<FriendInfo> found)
    {
        if (Known.Value.TryGetValue(id, out var known))
            found(known);
        else
            SocialNet.send(request =>
            {
                if (SocialNet.checkRequestForErrors(request, false) || Json.ReadMap(request!.response!.Text) is not { } user || user.ContainsKey("error"))
                    return;
                found(Known.Value[id] = FriendInfo.Read(user));
            }, "logic=Friend&type=3&fid={0}", id);
    }
}
