namespace QX.Vdk;

/// <summary>Finds the players of this game that belong to some accounts.</summary>
internal static class PlayerIds
{
    /// <param name="Id">Null for an account that has never played this game.</param>
    /// <param name="NeedsAssignment">Whether the account has several players. The lowest id counts, and the service should remember that.</param>
    public readonly record struct Entry(string? Id, bool NeedsAssignment);

    /// <param name="callback">Gets an entry for each known account, or null and the reason.</param>
    public static void Get(IReadOnlyCollection<string> qids, Action<Dictionary<string, Entry>?, string?> callback) =>
        QXIdentityManager.GetUserPlayerIdsInNetwork(qids, (data, error) =>
        {
            if (data is null || DaduClientV2.Singleton.CurrentSessionObject is null)
            {
                callback(null, error);
                return;
            }
            var found = new Dictionary<string, Entry>();
            foreach (var account in SavedValue.Records(data, "list") ?? [])
                if (account.GetValueOrDefault("networkId") is OrderedMap network && SavedValue.Read(network, "qid", "") is var qid && qids.Contains(qid))
                    found[qid] = Choose(account, qid);
            callback(found, null);
        });

    private static Entry Choose(OrderedMap account, string qid)
    {
        // An account that has never played has no player yet, even if the accounts that are linked to it have one.
        if ((account.GetValueOrDefault("playerIds") as OrderedMap)?.GetValueOrDefault(DeviceInfo.Current.AppId) is not OrderedMap players
            || !players.ContainsKey(qid))
            return default;
        var ids = players
            .Where(static player => player.Value is OrderedMap)
            .Select(static player => (Account: player.Key, Id: SavedValue.Read((OrderedMap)player.Value!, "playerId", "")))
            .Where(static player => player.Id.Length > 0)
            .ToList();
        var lowest = ids.Min(static player => player.Id);
        return new Entry(lowest, lowest != ids.Find(player => player.Account == qid).Id);
    }
}
