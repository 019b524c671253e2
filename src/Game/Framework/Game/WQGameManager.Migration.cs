/*
 * Carries a player's old save over into the present game. MoveOverOldBlob reads the blob, and
 * MoveOver sets quest states from it and leaves the market's figures, coin and key in the
 * preferences. The blob is deleted only after MoveOver has run to its end, so a failure on the way
 * leaves it in place.
 */
namespace Shopvane;

public partial class WQGameManager
{
    /// <summary>Only the app with this id has players from the time of the old saves.</summary>
    private const string OldAppId = "com.pd.shopvane";

    private const string OldBlobName = "UserBlob";

    private static readonly string[] FinishedQuests =
    [
        "QST_FTUE_SuperMarket_02", "QST_FTUE_SuperMarket_03", "QST_FTUE_SuperMarket_04", "QST_FTUE_SuperMarket_05",
        "QST_FTUE_SuperMarket_06", "QST_FTUE_SuperMarket_07", "QST_FTUE_SuperMarket_08",
    ];

    /// <summary>Takes what counts out of a save of the old kind. One that cannot be read is kept, and the game goes on.</summary>
    private static IEnumerator MoveOverOldBlob()
    {
        var blob = new WQBlobIO(OldBlobName);
        if (blob.IsNew())
            yield break;
        yield return blob.ReadContentsFromLocalStorageCoroutine(true);
        // A failed decompression gets one restore and one more reading, through a new WQBlobIO.
        if (blob.Contents is null && blob.DecompresionException && blob.Restore())
        {
            blob = new WQBlobIO(OldBlobName);
            yield return blob.ReadContentsFromLocalStorageCoroutine(true);
        }
        // The reading stands outside this block because C# allows no yield return in a try with a
        // catch.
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
        // The managers are the first entry of the list "static" under "entities". A save of
        // another shape throws here or below and ends in MoveOverOldBlob's catch.
        var managers = (OrderedMap)((List<object?>)getJosnDicMember(data, "entities")["static"]!)[0]!;
        var members = getJosnDicMember(managers, "members");
        var market = getJosnDicMember(getJosnDicMember(members, "MarketDataManager"), "Farm_MarketData");
        var details = getJosnDicMember(getJosnDicMember(data, "MetaData"), "Details");
        foreach (var (id, state) in getJosnDicMember(getJosnDicMember(members, "WQQuestManager"), "st"))
            if (id.StartsWith("QST_FTUE_SuperMarket", StringComparison.Ordinal))
                SetQuestState(id, (ProtoQuestState)QXUtil.GetOrDefault((OrderedMap)state!, "s", 0));
        // Runs after the loop, so these quests end as complete whatever state the save gave them.
        foreach (var id in FinishedQuests)
            SetQuestState(id, ProtoQuestState.Complete);
        // A missing level or prise counts as 1, missing coin or key as 0.
        Prefs.SetInt("oldmarketLevel", QXUtil.GetOrDefault(market, "marketLevel", 1));
        Prefs.SetInt("oldprise", QXUtil.GetOrDefault(market, "prise", 1));
        Prefs.SetInt("oldmarketcoin", QXUtil.GetOrDefault(details, "coin", 0));
        Prefs.SetInt("oldmarketkey", QXUtil.GetOrDefault(details, "key", 0));
        Prefs.SetInt("skipQuest", 1);
        Prefs.Save();
    }

    private static OrderedMap getJosnDicMember(OrderedMap data, string key) => (OrderedMap)data[key]!;

    private static void SetQuestState(string id, ProtoQuestState state)
    {
        // A quest that the game does not know is passed over, so it cannot stop the move.
        if (WQQuestManager.Instance != null && WQQuestManager.Instance.GetQuest(id) is { } quest)
            quest.runtimeState = state;
    }
}
