namespace Shopvane;

/// <summary>
/// Rewards that are given together: fixed ones, and one roll of each loot table. The storage is checked against a preview of the next rolls,
/// so a batch that doesn't fit uses up nothing.
/// <code>
/// var batch = new DooberBatch { Doobers = { ["Wheat_01"] = 2 }, LootTables = { "Wheat_loot" } };
/// if (batch.MakeDooberAttempt(Owner.Position, "MillCollect") == DooberBatch.Result.UtterFailure)
///     return; // The player was told that the barn is full.
/// </code>
/// </summary>
public sealed class DooberBatch
{
    public enum Result
    {
        Success = 0,
        SomeItemsDiscarded = 1,
        UtterFailure = 2,
    }

    public List<string> LootTables { get; } = [];

    public Dictionary<string, int> Doobers { get; } = [];

    public VaultOverflowMode OverflowMode { get; set; }

    /// <summary>How far above its place each pickup appears on the screen.</summary>
    public float UIOffset { get; set; }

    /// <summary>How many units delay the next item as much as one pickup does; 0 counts all as one.</summary>
    public int AmountPerDoober { get; set; }

    /// <summary>What the last roll has brought, and what will be given.</summary>
    public Dictionary<string, int>? DroppedDoobers { get; set; }

    /// <summary>Whether everything fits. Nothing is rolled.</summary>
    public Result TestDooberAttempt(bool showDialogsOnFailure, IEnumerable<string>? heroes = null) => PeekDoobers(showDialogsOnFailure, heroes, out _);

    /// <summary>Like <see cref="TestDooberAttempt"/>, but also returns what would be given.</summary>
    public Result PeekDoobers(bool showDialogsOnFailure, IEnumerable<string>? heroes, out Dictionary<string, int> potentialDoobers)
    {
        potentialDoobers = new Dictionary<string, int>(Doobers);
        foreach (var table in LootTables)
            potentialDoobers.AddWith(LootTableManager.Instance!.PeekDoobers(table, heroes, 1));
        if (OverflowMode == VaultOverflowMode.Abort && LootTables.Count > 0)
        {
            LootTableManager.Instance!.LeaveSurprises(LootTables, potentialDoobers);
            // Fixed rewards are no surprises, so they stay.
            foreach (var (item, amount) in Doobers)
                potentialDoobers.TryAdd(item, amount);
        }
        var result = OverflowMode switch
        {
            VaultOverflowMode.Abort => CheckVaultLimits(potentialDoobers, showDialogsOnFailure) ? Result.Success : Result.UtterFailure,
            VaultOverflowMode.Discard => DiscardOverflow(potentialDoobers, showDialogsOnFailure),
            _ => Result.Success,
        };
        if (OverflowMode == VaultOverflowMode.Discard && potentialDoobers.Count == 0)
            result = Result.UtterFailure;
        if (result == Result.UtterFailure)
            potentialDoobers = [];
        return result;
    }

    /// <summary>Rolls the tables if there is room. The result waits in <see cref="DroppedDoobers"/> until it is given.</summary>
    public Result RollDoobers(bool showDialogsOnFailure, IEnumerable<string>? heroes = null)
    {
        var result = PeekDoobers(showDialogsOnFailure, heroes, out var checkedDoobers);
        DroppedDoobers = checkedDoobers;
        if (result != Result.UtterFailure)
            foreach (var table in LootTables)
                // The result is known from the preview; this only moves the table on.
                LootTableManager.Instance!.RollDoobers(table, heroes, 1);
        return result;
    }

    /// <summary>Gives what was rolled, as pickups over a place in the world or at once.</summary>
    public void SpawnDoobers(Vector3 position, string reason, bool skipDooberUI = false)
    {
        var index = 0;
        foreach (var (item, amount) in DroppedDoobers ?? [])
            if (skipDooberUI)
                InventoryHelper.Currency?.Add(item, amount, reason);
            else
                index += WQUIManager.Instance!.SprayDoobersForResource(item, amount, AmountPerDoober, position, UIOffset, grantImmediate: false, index);
    }

    /// <summary>Puts what was rolled into a chest, which the player opens.</summary>
    public TreasureChestController? SpawnTreasureChest(Vector3 position)
    {
        if (Assets.Load<SceneObject>("Prefabs/TreasureChest") is not { } template)
            return null;
        var chest = EngineObject.Instantiate(template, WQEntitiesManager.Instance?.Owner).Get<TreasureChestController>()!;
        foreach (var (item, amount) in DroppedDoobers ?? [])
        {
            chest.currencyIds.Add(item);
            chest.currencyAmounts.Add(amount);
            chest.dooberAmounts.Add(AmountPerDoober);
        }
        chest.PopFromLocation(position, Vector3.Zero);
        return chest;
    }

    /// <summary>Rolls the tables and gives the result, if there is room.</summary>
    public Result MakeDooberAttempt(Vector3 position, string reason, bool showDialogsOnFailure = true, IEnumerable<string>? heroes = null)
    {
        var result = RollDoobers(showDialogsOnFailure, heroes);
        if (result != Result.UtterFailure)
            SpawnDoobers(position, reason);
        return result;
    }

    /// <summary>Whether there is room for everything. If not, the player can be told.</summary>
    public static bool CheckVaultLimits(IEnumerable<KeyValuePair<string, int>> potentialDoobers, bool showDialogsOnFailure)
    {
        var check = FarmStorageManager.CheckForOverflow(potentialDoobers);
        if (!check.success && showDialogsOnFailure)
        {
            if (WQGameManager.VisitMode)
                MillStage.TellStorageFull();
            else
                FarmStorageManager.TellOfNoRoom(check);
        }
        return check.success;
    }

    /// <summary>Leaves out what doesn't fit: first of the items that are over their own limit, and then of all in proportion to their amounts.</summary>
    public static Result DiscardOverflow(Dictionary<string, int> potentialDoobers, bool showDialogOnFailure)
    {
        var check = FarmStorageManager.CheckForOverflow(potentialDoobers);
        if (check.success)
            return Result.Success;
        var overflow = check.totalOverflow;
        foreach (var (item, over) in check.itemOverflow)
        {
            Lower(potentialDoobers, item, over);
            overflow -= over;
        }
        var sum = potentialDoobers.Values.Sum();
        if (overflow >= sum)
            potentialDoobers.Clear();
        foreach (var (item, amount) in potentialDoobers.ToArray())
        {
            if (overflow < 1)
                break;
            var cut = (int)((long)overflow * amount / sum);
            Lower(potentialDoobers, item, cut);
            overflow -= cut;
            sum -= amount;
        }
        if (showDialogOnFailure)
            WQGenericDialog.Open(VLoc.T("Dialogs", "VaultFull_Title2"), VLoc.T("Dialogs", "VaultFull_Body2"), VLoc.T("App", "Okay"), null);
        return Result.SomeItemsDiscarded;
    }

    /// <summary>Gives what a thing from the build store brings when it is built.</summary>
    public static void SpawnBuildDoober(SceneObject obj, float UIOffset)
    {
        if (obj.Get<WQDataScript>()?.Data is IProtoMarketItem { buildItem: { Length: > 0 } item, buildAmount: var amount })
            WQUIManager.Instance?.SprayDoobersForResource(item, amount, 0, obj.Position, UIOffset);
    }

    private static void Lower(Dictionary<string, int> amounts, string item, int cut)
    {
        if (amounts[item] > cut)
            amounts[item] -= cut;
        else
            amounts.Remove(item);
    }
}
