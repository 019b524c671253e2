namespace Shopvane;

public partial class MarketDataManager
{
    /// <summary>The name under which the visited market is stored.</summary>
    public const string FriendBlob = WQGameManager.FriendBlobName;

    /// <summary>Stores the friend's market that the game server has sent, and visits it.</summary>
    public bool ReceiveFriendBlob()
    {
        var blob = new WQBlobIO(FriendBlob, isBackedUp: false) { CompressedContents = FriendSystemManager.visitHomeBytes };
        FriendSystemManager.visitHomeBytes = null;
        return blob.WriteContentsToLocalStorageImmediate() && LoadFriendBlob(FriendBlob);
    }

    /// <summary>
    /// Reads another player's market and goes there. The player's own is kept. As the data comes from outside, all
    /// of it is read before any of it is used. When the market can't be visited, a notice tells why.
    /// </summary>
    public bool LoadFriendBlob(string blobName)
    {
        if (!blobName.All(char.IsAsciiLetterOrDigit))
            throw new ArgumentException($"No name of a saved market: {blobName}");
        var blob = new WQBlobIO(blobName, isBackedUp: false);
        if (blob.ReadPartOf(nameof(MarketDataManager)) is not { } section)
            return Refuse("MarketNotOpen");
        if (!WQGameManager.CheckFriendBlobVersion(blob.Contents!))
            return Refuse("FriendNewerVersion");
        try
        {
            var shelves = ReadFriends<MarketShelfData>(section, "Farm_MarketShelfData");
            var goods = ReadFriends<MarketShelfGoodData>(section, "Farm_MarketShelfGoodData");
            var shops = ReadFriends<MarketShopData>(section, "Farm_MarketShopData");
            var houses = ReadFriends<MarketHouseData>(section, "Farm_MarketHouseData");
            var decorations = ReadFriends<MarketDeoLoadData>(section, "Farm_MarketDecorateLoadData");
            var values = QXUtil.GetDictionary(section, "Farm_MarketData") ?? [];
            var model = SuperMarketMgr.Instance;
            // For what a friend's market lacks, the data of the last visit stays, except for decorations.
            Replace(model.someoneShelfDatas, shelves, shelves.Count > 0);
            Replace(model.someoneShelfGoodsDatas, goods, goods.Count > 0);
            Replace(model.someoneShopDatas, shops, section.ContainsKey("Farm_MarketShopData"));
            Replace(model.someoneHouseDatas, houses, section.ContainsKey("Farm_MarketHouseData"));
            Replace(model.someoneDecorateLoadDatas, decorations, isWanted: true);
            model.someoneMarketLevel = (MarketLevel)Math.Clamp(SavedValue.Read(values, "marketLevel", 1), 1, 10);
            model.someonePrise = SavedValue.Read(values, "prise", 0);
            model.someoneEnergy = SavedValue.Read(values, "energy", 0);
            if (model.someoneShelfDatas.Count == 0 || model.someoneShelfGoodsDatas.Count == 0)
                return Refuse("MarketDataError");
            MarketHud.Instance?.Visit();
            return true;
        }
        catch (InvalidCastException e)
        {
            Log.Warning($"The market in {blobName} cannot be read: {e.Message}");
            return Refuse("MarketDataError");
        }
    }

    private static List<T> ReadFriends<T>(OrderedMap section, string key) where T : SavedRecord, new() =>
        SavedValue.Records(section, key)?.ConvertAll(SavedRecord.Load<T>) ?? [];

    private static void Replace<T>(List<T> list, List<T> with, bool isWanted)
    {
        if (!isWanted)
            return;
        list.Clear();
        list.AddRange(with);
    }

    private static bool Refuse(string key)
    {
        MarketTools.Notice(key);
        return false;
    }
}
