namespace Shopvane;

/// <summary>Rolls whose result is given at once. The caller has to make sure that there is room in the storages.</summary>
public partial class LootTableManager
{
    private const string TreasureChest = "Prefabs/Props/Hope_Prized_Chest_01";

    public static event ItemIdHandler? TreasureChestDropped;

    /// <summary>
    /// Whether barn and silo have room for the next roll. If not, the player learns what would help. Surprises that don't fit
    /// don't count, and a lesson goes on in any case.
    /// </summary>
    public static bool HasRoomFor(string? lootTableName, int multiple = 1)
    {
        if (Instance is not { } loot)
            return false;
        var check = loot.CheckRoomFor(lootTableName ?? "", multiple);
        if (check.success || Lessons.IsFTUEActive())
            return true;
        FarmStorageManager.TellOfNoRoom(check);
        return false;
    }

    /// <summary>Like <see cref="HasRoomFor"/>, but the player hears nothing of it.</summary>
    public StorageCheckResult CheckRoomFor(string lootTableName, int multiple)
    {
        var next = PeekDoobers(lootTableName, null, multiple);
        LeaveSurprises([lootTableName], next);
        return FarmStorageManager.CheckForOverflow(next);
    }

    /// <summary>Removes rewards that don't fit, if the player wasn't told to expect them: a ripe field never waits for a nail.</summary>
    public void LeaveSurprises(IReadOnlyCollection<string> lootTableNames, Dictionary<string, int> rewards)
    {
        foreach (var item in FarmStorageManager.CheckForOverflow(rewards).itemOverflow.Keys)
            if (lootTableNames.Any(name => runtimeTables.GetValueOrDefault(name)?.FindDrop(item, filter: false) is { showInUI: false }))
                rewards.Remove(item);
    }

    /// <summary>Rolls a table and drops the result over a place in the world, with one pickup for each item.</summary>
    /// <param name="lootTableName">The table to roll.</param>
    /// <param name="spawnLocation">The place in the world.</param>
    /// <param name="uiOffset">How far above it the pickups stand on the screen.</param>
    /// <param name="multiple">Factor on all amounts.</param>
    /// <param name="change">Can take something out of the result.</param>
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
            var packSize = runtimeTables[lootTableName].FindDrop(item, filter: false)?.dooberAmount ?? 0;
            index += WQUIManager.Instance!.SprayDoobersForResource(item, amount, packSize, spawnLocation, uiOffset, grantImmediate: false, index);
        }
        return results;
    }

    /// <summary>Rolls a table and drops the result over a place in the world, with one pickup for each item.</summary>
    public Dictionary<string, int> SpawnDoobersAt(string lootTableName, int packSize, Vector3 spawnLocation, float uiOffset) =>
        SpawnDoobersAtWithImmediateOption(lootTableName, packSize, spawnLocation, uiOffset, isImmediate: false);

    /// <param name="lootTableName">The table to roll.</param>
    /// <param name="packSize">How many units delay the next item as much as one pickup does; 0 counts all as one.</param>
    /// <param name="spawnLocation">The place in the world.</param>
    /// <param name="uiOffset">How far above it the pickups stand on the screen.</param>
    /// <param name="isImmediate">Whether the player gets it before it lands.</param>
    public Dictionary<string, int> SpawnDoobersAtWithImmediateOption(
        string lootTableName, int packSize, Vector3 spawnLocation, float uiOffset, bool isImmediate)
    {
        var results = RollDoobers(lootTableName, null, 1);
        var index = 0;
        foreach (var (item, amount) in results)
            index += WQUIManager.Instance!.SprayDoobersForResource(item, amount, packSize, spawnLocation, uiOffset, isImmediate, index);
        return results;
    }

    /// <summary>Rolls a table, and lets the result fly straight into barn and silo.</summary>
    /// <param name="lootTableName">The table to roll.</param>
    /// <param name="spawnLocation">The place in the world, or in that of the HUD.</param>
    /// <param name="isUILocation">Whether the place is in the HUD's world.</param>
    /// <param name="multiple">Factor on all amounts.</param>
    public Dictionary<string, int> SpawnHarvestPackageAt(string lootTableName, Vector3 spawnLocation, bool isUILocation, int multiple)
    {
        var results = RollDoobers(lootTableName, null, multiple);
        LeaveSurprises([lootTableName], results);
        var start = isUILocation ? spawnLocation : UIHelper.WorldToUIPoint(spawnLocation);
        foreach (var (item, amount) in results)
            HarvestDoober.Create(item, amount, start, "HarvestPackage");
        return results;
    }

    /// <summary>
    /// Makes a chest with a roll in it, which jumps from one place to another. Null without a table, and on a visit unless the chest is for the visitor.
    /// </summary>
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
            if (runtimeTables[lootTableName].FindDrop(item, filter: false) is not { } drop)
                continue;
            chest.currencyIds.Add(item);
            chest.currencyAmounts.Add(amount);
            chest.dooberAmounts.Add(drop.dooberAmount);
        }
        chest.PopFromLocation(spawnLocation, spawnLocationFrom);
        return chest;
    }
}
