namespace Shopvane;

/// <summary>Now and then a harvest uncovers a treasure chest. It hops onto free ground nearby, so that the field can be sown.</summary>
public static class MillStageTreasureChest
{
    private const string Loot = "DailyTreasureChest_loot";

    /// <summary>The earliest time at which another chest turns up, in Unix seconds.</summary>
    private static long nextTime;

    public static void Find(WQObstruction field)
    {
        var now = WQTime.CurrentUnix();
        if (now < nextTime || Rng.Range(0, 100) >= Setting("HarvestChestOdds"))
            return;
        nextTime = now + Setting("HarvestChestSeconds");
        SpawnTreasureChest(field);
    }

    public static TreasureChestController? SpawnTreasureChest(WQObstruction field)
    {
        WQGameManager.RequestSaveUserBlob();
        var start = field.Owner.Position;
        WQObstructionManager.Instance!.FindNearestOpenLocation(start, field, 0, static place => !LandExpansionManager.IsWild(place), out var free);
        if (LootTableManager.Instance?.SpawnTreasureChestAt(Loot, free, start) is not { } chest)
            return null;
        chest.Promise();
        chest.WaitTime = -1f;
        if (chest.Get<WQTouchDelegate>() is { } touch)
            touch.visitEnabled = true;
        return chest;
    }

    private static int Setting(string name) => (int)(float)WQProtoDatabase.GetSetting(name);
}
