namespace Shopvane;

/// <summary>Rolls that are handed out at once. Whoever calls them has asked the storage for room.</summary>
public partial class LootTableManager
{
    private const string TreasureChest = "Prefabs/Props/Hope_Prized_Chest_01";

    public static event ItemIdHandler? TreasureChestDropped;

    /// <summary>
    /// Whether barn and silo have room for the next roll. If not, the player learns what would help; a lesson goes on in any case.
    /// A surprise that doesn't fit holds nothing up.
    /// </summary>
    public static bool HasRoomFor(string? lootTableName, int multiple = 1)
    {
        if (Instance is not { } loot)
            return false;
        var next = loot.PeekDoobers(lootTableName ?? "", null, multiple);
        loot.LeaveSurprises([lootTableName ?? ""], next);
        var check = FarmStorageManager.CheckForOverflow(next);
        if (check.success || Lessons.IsFTUEActive())
            return true;
        FarmStorageManager.TellOfNoRoom(check);
        return false;
    }

    /// <summary>Takes out what has no room, as far as nobody was told to expect it: a ripe field never waits for a nail.</summary>
    public void LeaveSurprises(IReadOnlyCollection<string> lootTableNames, Dictionary<string, int> rewards)
    {
        foreach (var item in FarmStorageManager.CheckForOverflow(rewards).itemOverflow.Keys)
            if (lootTableNames.Any(name => runtimeTables.GetValueOrDefault(name)?.FindDrop(item, false) is { showInUI: false }))
                rewards.Remove(item);
    }

    /// <summary>Drops a roll over a place in the world, in packages as the table has them.</summary>
    /// <param name="lootTableName">One roll of it.</param>
    /// <param name="spawnLocation">In the world.</param>
    /// <param name="uiOffset">How far above it the pickups stand on the screen.</param>
    /// <param name="multiple">Of all that it gives.</param>
    /// <param name="change">May still take something out of the roll.</param>
    /// <returns>What was dropped.</returns>
    public Dictionary<string, int> SpawnDoobersAt(
        string lootTableName, Vector3 spawnLocation, float uiOffset, int multiple, Action<Dictionary<string, int>>? change = null)
    {
        var results = RollDoobers(lootTableName, null, multiple);
        LeaveSurprises([lootTableName], results);
        change?.Invoke(results);
        var index = 0;
        foreach (var (item, amount) in results)
        {
            var packSize = runtimeTables[lootTableName].FindDrop(item, false)?.dooberAmount ?? 0;
            index += WQUIManager.Instance!.SprayDoobersForResource(item, amount, packSize, spawnLocation, uiOffset, false, index);
        }
        return results;
    }

    /// <summary>The same in packages of one size.</summary>
    public Dictionary<string, int> SpawnDoobersAt(string lootTableName, int packSize, Vector3 spawnLocation, float uiOffset) =>
        SpawnDoobersAtWithImmediateOption(lootTableName, packSize, spawnLocation, uiOffset, false);

    /// <param name="lootTableName">One roll of it.</param>
    /// <param name="packSize">Units in one pickup.</param>
    /// <param name="spawnLocation">In the world.</param>
    /// <param name="uiOffset">How far above it the pickups stand on the screen.</param>
    /// <param name="isImmediate">The player has it before it lands.</param>
    public Dictionary<string, int> SpawnDoobersAtWithImmediateOption(
        string lootTableName, int packSize, Vector3 spawnLocation, float uiOffset, bool isImmediate)
    {
        var results = RollDoobers(lootTableName, null, 1);
        var index = 0;
        foreach (var (item, amount) in results)
            index += WQUIManager.Instance!.SprayDoobersForResource(item, amount, packSize, spawnLocation, uiOffset, isImmediate, index);
        return results;
    }

    /// <summary>A roll that flies straight into barn and silo.</summary>
    /// <param name="lootTableName">One roll of it.</param>
    /// <param name="spawnLocation">In the world, or in that of the HUD.</param>
    /// <param name="isUILocation">It is in the HUD's.</param>
    /// <param name="multiple">Of all that it gives.</param>
    public Dictionary<string, int> SpawnHarvestPackageAt(string lootTableName, Vector3 spawnLocation, bool isUILocation, int multiple)
    {
        var results = RollDoobers(lootTableName, null, multiple);
        LeaveSurprises([lootTableName], results);
        var start = isUILocation ? spawnLocation : UIHelper.WorldToUIPoint(spawnLocation);
        foreach (var (item, amount) in results)
            HarvestDoober.Create(item, amount, start, "HarvestPackage");
        return results;
    }

    /// <summary>A chest with a roll in it, which jumps from one place to another. Null on a visit, and without a table.</summary>
    public TreasureChestController? SpawnTreasureChestAt(string? lootTableName, Vector3 spawnLocation, Vector3 spawnLocationFrom, bool isForVisitor = false)
    {
        if (WQGameManager.VisitMode != isForVisitor || string.IsNullOrEmpty(lootTableName) || Assets.Load<SceneObject>(TreasureChest) is not { } template)
            return null;
        var chest = Instantiate(template, WQEntitiesManager.Instance?.Owner).Get<TreasureChestController>();
        if (chest == null)
            return null;
        TreasureChestDropped?.Invoke("treasureChest");
        foreach (var (item, amount) in RollDoobers(lootTableName, null, 1))
        {
            if (runtimeTables[lootTableName].FindDrop(item, false) is not { } drop)
                continue;
            chest.currencyIds.Add(item);
            chest.currencyAmounts.Add(amount);
            chest.dooberAmounts.Add(drop.dooberAmount);
        }
        chest.PopFromLocation(spawnLocation, spawnLocationFrom);
        return chest;
    }
}
