using QX.Vdk;

namespace Shopvane;

/// <summary>Finds all accounts that lead to one player: who signs in may turn out to be two.</summary>
public sealed class WQIdentityTool
{
    public HashSet<QidSnid> Identities { get; } = [];

    /// <param name="qid">Where the search begins.</param>
    /// <param name="callback">Gets whether every question was answered.</param>
    public void GetAssociations(string qid, Action<bool> callback)
    {
        Identities.Clear();
        Scan([qid], callback);
    }

    /// <summary>Asks about all accounts at once, then about those that were new, until none is.</summary>
    private void Scan(IReadOnlyCollection<string> ids, Action<bool> callback)
    {
        var (left, isWhole, found) = (2, true, new HashSet<QidSnid>());
        QXIdentityManager.GetNetworkIdsForPlayerIds(ids, Take);
        QXIdentityManager.GetUserPlayerIdsInNetwork(ids, Take);

        void Take(OrderedMap? data, string? error)
        {
            isWhole &= data is not null;
            if (data is not null)
                found.UnionWith(Read(data));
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

    private static IEnumerable<QidSnid> Read(OrderedMap data)
    {
        foreach (var entry in SavedValue.Records(data, "list") ?? [])
        {
            var accounts = (SavedValue.Records(entry, "otherNetworkIds") ?? []).Concat(SavedValue.Records(entry, "networkIds") ?? []);
            if (entry.GetValueOrDefault("networkId") is OrderedMap own)
                accounts = accounts.Prepend(own);
            foreach (var account in accounts)
                if (SavedValue.Read(account, "qid", 0L) is not 0 and var qid && SavedValue.Read(account, "snId", 0) is not 0 and var network)
                    yield return new QidSnid(qid, (VDKSNID)network);
            foreach (var player in (SavedValue.Records(entry, "playerIds") ?? []).SelectMany(static app => app.Values).OfType<OrderedMap>())
                if (SavedValue.Read(player, "playerId", 0L) is not 0 and var id)
                    yield return new QidSnid(id, VDKSNID.Anonymous);
        }
    }
}
