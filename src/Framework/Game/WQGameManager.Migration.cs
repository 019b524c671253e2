namespace Shopvane;

public partial class WQGameManager
{
    /// <summary>The only app id that has players with saves of the old kind.</summary>
    private const string OldAppId = "com.pd.shopvane";

    /// <summary>The preferences in which the first version kept the market.</summary>
    public const string OldLevel = "oldmarketLevel", OldPraise = "oldprise", OldCoins = "oldmarketcoin", OldGems = "oldmarketkey";

    private const string OldBlobName = "UserBlob";

    /// <summary>Raised with the quests of a save of the old kind.</summary>
    public static event Action<OrderedMap>? OldQuestsFound;

    /// <summary>Takes over what matters from a save of the old kind. One that can't be read is kept, and the game goes on.</summary>
    private static IEnumerator MoveOverOldBlob()
    {
        var blob = new WQBlobIO(OldBlobName);
        if (blob.IsNew())
            yield break;
        yield return blob.ReadContentsFromLocalStorageCoroutine(decompress: true);
        if (blob.Contents is null && blob.DecompresionException && blob.Restore())
        {
            blob = new WQBlobIO(OldBlobName);
            yield return blob.ReadContentsFromLocalStorageCoroutine(decompress: true);
        }
        try
        {
            var data = Json.ReadMap(blob.Contents) ?? throw new InvalidDataException("It holds no saved game");
            MoveOver(data);
            blob.DeleteBlobFromLocalStorage();
        }
        catch (Exception e)
        {
            Log.Exception(e, "The save of the old kind");
        }
    }

    private static void MoveOver(OrderedMap data)
    {
        var managers = (OrderedMap)((List<object?>)getJosnDicMember(data, "entities")["static"]!)[0]!;
        var members = getJosnDicMember(managers, "members");
        var market = getJosnDicMember(getJosnDicMember(members, "MarketDataManager"), "Farm_MarketData");
        var details = getJosnDicMember(getJosnDicMember(data, "MetaData"), "Details");
        OldQuestsFound?.Invoke(getJosnDicMember(getJosnDicMember(members, "WQQuestManager"), "st"));
        Prefs.SetInt(OldLevel, QXUtil.GetOrDefault(market, "marketLevel", 1));
        Prefs.SetInt(OldPraise, QXUtil.GetOrDefault(market, "prise", 1));
        Prefs.SetInt(OldCoins, QXUtil.GetOrDefault(details, "coin", 0));
        Prefs.SetInt(OldGems, QXUtil.GetOrDefault(details, "key", 0));
        Prefs.SetInt(Lessons.AreOver, 1);
        Prefs.Save();
    }

    private static OrderedMap getJosnDicMember(OrderedMap data, string key) => (OrderedMap)data[key]!;
}
