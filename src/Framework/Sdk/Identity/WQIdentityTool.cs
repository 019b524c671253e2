using QX.Vdk;

namespace Shopvane;

/// <summary>
/// Finds all accounts that lead to one player, as somebody who signs in may turn out to be two players. It can also link accounts and separate them.
/// </summary>
public sealed class WQIdentityTool
{
    public HashSet<QidSnid> Identities { get; } = [];

    /// <summary>If set, gets a line for each link that is found. Between "graph {" and "}" Graphviz draws them.</summary>
    public List<string>? graphVizLog { get; set; }

    /// <summary>One account per line, ordered by their numbers.</summary>
    public static string DumpSet(IEnumerable<QidSnid> set) => string.Concat(set.OrderBy(static one => one.Qid).Select(static one => $"{one}\n"));

    /// <param name="qid">The account where the search begins.</param>
    /// <param name="callback">Gets whether all questions were answered.</param>
    public void GetAssociations(string qid, Action<bool> callback)
    {
        Identities.Clear();
        Scan([qid], callback);
    }

    /// <param name="callback">Gets the accounts of these players; null when there was no answer.</param>
    public void GetNetworkIds(IReadOnlyCollection<string> playerIds, Action<HashSet<QidSnid>?> callback) =>
        QXIdentityManager.GetNetworkIdsForPlayerIds(playerIds, (data, _) => callback(Read(data)));

    /// <param name="callback">Gets everything that belongs to these accounts; null when there was no answer.</param>
    public void PlayerIdGet(IReadOnlyCollection<string> qids, Action<HashSet<QidSnid>?> callback) =>
        QXIdentityManager.GetUserPlayerIdsInNetwork(qids, (data, _) => callback(Read(data)));

    public static void PlayerIdAssign(string playerId, string qid, Action? callback) =>
        Tell("playerId.assign", new OrderedMap { ["playerId"] = playerId, ["networkId"] = qid }, callback);

    public static void PlayerIdRemove(string qid, Action? callback) => Tell("playerId.remove", new OrderedMap { ["networkId"] = qid }, callback);

    public static void Disassociate(string primary, string secondary, Action? callback) =>
        Tell("identities.appDisassociate", new OrderedMap { ["qids"] = new List<string> { primary, secondary } }, callback);

    private static void Tell(string method, OrderedMap arguments, Action? callback) =>
        DaduClientV2.Singleton.CallImmediate(method, arguments, _ => callback?.Invoke());

    /// <summary>Asks about all these accounts at once, then about the new ones that were found, until there are no more.</summary>
    private void Scan(IReadOnlyCollection<string> ids, Action<bool> callback)
    {
        var (left, isWhole, found) = (2, true, new HashSet<QidSnid>());
        GetNetworkIds(ids, Take);
        PlayerIdGet(ids, Take);

        void Take(HashSet<QidSnid>? some)
        {
            isWhole &= some is not null;
            found.UnionWith(some ?? []);
            if (--left > 0)
                return;
            found.ExceptWith(Identities);
            Identities.UnionWith(found);
            if (found.Count == 0 || !isWhole)
                callback(isWhole);
            else
                Scan([.. found.Select(static one => $"{one.Qid}").Distinct()], callback);
        }
    }

    private HashSet<QidSnid>? Read(OrderedMap? data)
    {
        if (data is null)
            return null;
        var found = new HashSet<QidSnid>();
        foreach (var entry in SavedValue.Records(data, "list") ?? [])
        {
            // An answer is about a player or about an account; everything else in it belongs to that one.
            var about = entry.GetValueOrDefault("networkId") is OrderedMap own ? ReadAccount(own) : null;
            var subject = about is { } account ? $"{account}" : $"PlayerId {SavedValue.Read(entry, "playerId", "")}";
            if (about is { } known)
                found.Add(known);
            foreach (var other in (SavedValue.Records(entry, "otherNetworkIds") ?? []).Concat(SavedValue.Records(entry, "networkIds") ?? []))
                if (ReadAccount(other) is { } linked)
                {
                    found.Add(linked);
                    Link(subject, $"{linked}");
                }
            foreach (var (key, value) in (SavedValue.Records(entry, "playerIds") ?? []).SelectMany(static app => app))
                if (value is OrderedMap player && SavedValue.Read(player, "playerId", 0L) is not 0 and var id)
                {
                    found.Add(new QidSnid(id, VDKSNID.Anonymous));
                    Link($"{(VDKSNID)SavedValue.Read(player, "snId", 0)} {key}", $"PlayerId {id}");
                }
        }
        return found;
    }

    private static QidSnid? ReadAccount(OrderedMap account) =>
        SavedValue.Read(account, "qid", 0L) is not 0 and var qid && SavedValue.Read(account, "snId", 0) is not 0 and var network
            ? new QidSnid(qid, (VDKSNID)network) : null;

    /// <summary>Sorts the names, so that a link has the same line in both directions.</summary>
    private void Link(string one, string other)
    {
        if (string.Compare(one, other, StringComparison.CurrentCulture) > 0)
            (one, other) = (other, one);
        graphVizLog?.Add($"\t\"{one}\" -- \"{other}\";");
    }
}
