namespace Shopvane;

/// <summary>A higher level makes more pieces in one job, and in less time than one after the other.</summary>
public partial class WorkshopCollect
{
    /// <summary>The floor line in the pictures of upgraded workshops.</summary>
    private const float UpgradedFoot = 5f;

    private const int HighestLook = 3;

    /// <summary>How the names of the pictures begin after an upgrade. They end in "-2", and at the highest level in "-3".</summary>
    public string Upgraded = "";

    private int _level;

    /// <summary>What the next level costs; null at the highest.</summary>
    public KeyValuePair<string, int>[]? LevelUpRequirements => LevelData(_level + 1)?.upgradeCosts;

    public bool CanPurchaseUpgrade => LevelUpRequirements is { } costs && InventoryHelper.Currency is { } purse && InventoryHelper.CheckItems(costs, purse);

    private string? LevelPicture => _level == 0 || Upgraded.Length == 0 ? null : $"{Upgraded}-{(_level < HighestLook ? 2 : HighestLook)}";

    public int GetLevel() => _level;

    public ProtoWorkshopLevel? LevelData(int level) =>
        Record is { } record ? WQProtoDatabase.GetDataByTypeAndId<ProtoWorkshopLevel>($"{record.groupName},{level}") : null;

    /// <summary>How many pieces one job can make at most.</summary>
    public int GetLimit() => LevelData(_level)?.limit ?? 1;

    /// <summary>Pays for the next level, with gems for what is missing. Nothing changes when they do not suffice.</summary>
    /// <param name="agreedPrice">The price in gems that the player has agreed to.</param>
    public bool PerformUpgrade(int agreedPrice = 0)
    {
        if (LevelUpRequirements is not { } costs || InventoryHelper.Currency is not { } purse
            || !InventoryHelper.DeductRequirements(costs, purse, "WorkshopUpgrade:" + _workshopId, agreedPrice))
            return false;
        _level++;
        ShowLevel();
        WQGameManager.RequestSaveUserBlob();
        WQGameNotifications.RaiseEntityUpgrade(Record!.id!);
        return true;
    }

    public void TellLevel()
    {
        if (Record is { } record)
            WQUIManager.Instance?.OpenDialogByName("WorkshopLevelUp")?.Get<WorkshopLevelUpDialog>()?.Setup(record, GetLimit(), LevelPicture);
    }

    /// <summary>How many workshops could begin something now.</summary>
    public static int GetOpenWorkshops() => Instances.Value.Count(static workshop =>
        workshop.Record is { } record && record.levelUnlock <= WQLevelManager.CurLevel
        && CraftingManager.Instance?.GetState(workshop._workshopId) != CraftingState.Working);

    private void ShowLevel()
    {
        if (LevelPicture is not { } look || Owner.GetInChildren<Prop>() is not { } picture)
            return;
        (picture.Sprite, picture.foot) = (look, UpgradedFoot);
    }
}
