namespace QX.Vdk;

/// <summary>Which players of this game some accounts are.</summary>
internal static class PlayerIds
{
    /// <param name="Id">Null for who has never played it.</param>
    /// <param name="NeedsAssignment">The account has several; the lowest counts, and the service should note that down.</param>
    public readonly record struct Entry(string? Id, bool NeedsAssignment);

    /// <param name="callback">Gets what is known, by account; or null and the reason.</param>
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
        // Who never played with the account itself is nobody yet, whoever its other accounts are.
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
