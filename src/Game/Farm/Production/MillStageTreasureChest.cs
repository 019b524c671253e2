namespace Shopvane;

/// <summary>Now and then a harvest uncovers a treasure chest. Nothing can be sown there until it is opened.</summary>
public static class MillStageTreasureChest
{
    private const string Loot = "DailyTreasureChest_loot";

    /// <summary>In Unix seconds: no other turns up before.</summary>
    private static long nextTime;

    /// <summary>Null when none is found.</summary>
    public static TreasureChestController? Find(Vector3 spawnLocation, Action treasureChestOpenCallback)
    {
        var now = WQTime.CurrentUnix();
        if (now < nextTime || Rng.Range(0, 100) >= Setting("HarvestChestOdds"))
            return null;
        nextTime = now + Setting("HarvestChestSeconds");
        return SpawnTreasureChest(spawnLocation, treasureChestOpenCallback);
    }

    public static TreasureChestController? SpawnTreasureChest(Vector3 spawnLocation, Action treasureChestOpenCallback)
    {
        WQGameManager.RequestSaveUserBlob();
        if (LootTableManager.Instance?.SpawnTreasureChestAt(Loot, spawnLocation, spawnLocation) is not { } chest)
            return null;
        chest.Promise();
        chest.TreasureChestOpened += treasureChestOpenCallback;
        chest.WaitTime = -1f;
        if (chest.Get<WQTouchDelegate>() is { } touch)
            touch.visitEnabled = true;
        return chest;
    }

    private static int Setting(string name) => (int)(float)WQProtoDatabase.GetSetting(name);
}
