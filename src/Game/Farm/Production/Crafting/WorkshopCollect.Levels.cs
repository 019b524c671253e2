namespace Shopvane;

/// <summary>A higher level makes more in one job.</summary>
public partial class WorkshopCollect
{
    private int _level;

    /// <summary>What the next level costs; null at the highest.</summary>
    public KeyValuePair<string, int>[]? LevelUpRequirements => LevelData(_level + 1)?.upgradeCosts;

    public bool CanPurchaseUpgrade => LevelUpRequirements is { } costs && InventoryHelper.Currency is { } purse && InventoryHelper.CheckItems(costs, purse);

    public int GetLevel() => _level;

    public ProtoWorkshopLevel? LevelData(int level) =>
        Record is { } record ? WQProtoDatabase.GetDataByTypeAndId<ProtoWorkshopLevel>($"{record.groupName},{level}") : null;

    /// <summary>Most pieces in one job.</summary>
    public int GetLimit() => LevelData(_level)?.limit ?? 1;

    /// <summary>Pays for the next level, with gems for what is missing. Nothing changes when they do not suffice.</summary>
    public bool PerformUpgrade()
    {
        if (LevelUpRequirements is not { } costs || InventoryHelper.Currency is not { } purse
            || !InventoryHelper.DeductRequirements(costs, purse, "WorkshopUpgrade:" + _workshopId))
            return false;
        _level++;
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    /// <summary>How many could begin something now.</summary>
    public static int GetOpenWorkshops() => Instances.Value.Count(static workshop =>
        workshop.Record is { } record && record.levelUnlock <= WQLevelManager.CurLevel
        && CraftingManager.Instance?.GetState(workshop._workshopId) != CraftingState.Working);
}
