using System.Globalization;

namespace Shopvane;

/// <summary>The summary of the game's saves. Null stands for what a save does not tell.</summary>
public sealed class PlovCloudSyncInfo : CloudSyncInfo
{
    /// <summary>The player's ids in other networks, by the network's number.</summary>
    public Dictionary<int, long> BoundQids { get; } = [];

    public long? Coins { get; private set; }

    public long? Keys { get; private set; }

    public long? LastPlayed { get; private set; }

    public long? Level { get; private set; }

    public long? XP { get; private set; }

    public override void LoadDetails()
    {
        if (Details is not { } details)
            return;
        LastPlayed = Number(details, "lastPlayed");
        Level = Number(details, "level");
        XP = Number(details, "xp");
        Keys = Number(details, WQProtoDatabase.GetSetting("HardCostCurrency"));
        Coins = Number(details, WQProtoDatabase.GetSetting("SoftCostCurrency"));
    }

    public override void LoadFromCloudSyncInfo(OrderedMap info)
    {
        base.LoadFromCloudSyncInfo(info);
        foreach (var (key, value) in info.GetValueOrDefault("BoundQids") as OrderedMap ?? [])
            if (int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out var network) && value is long id)
                BoundQids[network] = id;
    }

    public override BlobSaveDictionary SaveToCloudSyncInfo()
    {
        var info = base.SaveToCloudSyncInfo();
        var ids = new BlobSaveDictionary();
        foreach (var (network, id) in BoundQids)
            ids.Add(network.ToString(CultureInfo.InvariantCulture), id);
        info.Add("BoundQids", ids);
        return info;
    }

    private static long? Number(OrderedMap details, string key) =>
        long.TryParse(QXUtil.GetOrDefault(details, key, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;
}
