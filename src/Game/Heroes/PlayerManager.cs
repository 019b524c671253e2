namespace Shopvane;

/// <summary>Turns experience into levels, one step for each level, and knows what a level brings.</summary>
public class PlayerManager : Component
{
    private static readonly MarketCategory[] UnlockOrder =
    [
        MarketCategory.FarmHand, MarketCategory.PrizedAnimal, MarketCategory.Animal, MarketCategory.WorkStation, MarketCategory.Crop,
        MarketCategory.Decoration,
    ];

    /// <summary>The flag that counts new levels until they are celebrated.</summary>
    private const string Uncelebrated = "levelsToCelebrate";

    private bool isToppingUp;

    /// <summary>How many new levels wait for the player to open their celebrations.</summary>
    public static int ToCelebrate => InventoryHelper.GetFlag(Uncelebrated);

    /// <summary>What can be bought from exactly this level on, in the order of the build store.</summary>
    public static List<IProtoMarketItem> GetUnlockedItemsToShowOnLevelUp(int level)
    {
        var unlocked = WQProtoDatabase.All<IProtoMarketItem>()
            .Where(item => item.levelUnlock == level && item.IsBuyable(level))
            .Where(item => item.marketCategory == (int)MarketCategory.FarmHand || !item.IsPremium())
            .ToLookup(item => (MarketCategory)item.marketCategory);
        return [.. UnlockOrder.SelectMany(category => unlocked[category])];
    }

    public override void Start() => WQEngineNotifications.ResourceChanged += OnResourceChanged;

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

    /// <summary>Opens the celebrations of all new levels on top of each other, the lowest level in front.</summary>
    public static void Celebrate()
    {
        var (level, first) = (WQLevelManager.CurLevel, WQLevelManager.CurLevel - ToCelebrate);
        InventoryHelper.SetFlag(Uncelebrated, 0);
        var celebrations = WQProtoDatabase.All<ProtoCustomLevelUpDialog>()
            .Where(record => record.level > first && record.level <= level)
            .OrderByDescending(static record => record.level);
        foreach (var celebration in celebrations)
            LevelUpDialog.ShowDialog(celebration);
    }

    /// <summary>
    /// Raises the player's level as soon as the experience is enough, wherever the player is. Only a visit or the opening lessons have to end first.
    /// </summary>
    public override void Update()
    {
        if (WQGameManager.VisitMode || WQGameManager.VisitModeLoading || Lessons.IsFTUEActive())
            return;
        if (WQLevelManager.Instance is not { } levels || InventoryHelper.Currency is not { } currency)
            return;
        for (var reached = ReachedLevel(currency); reached > currency.GetCount("level");)
        {
            currency.Add("level", 1, "levelUp");
            if (currency.GetCount("level") is > 1 and var level && WQProtoDatabase.GetProtoLevelForLevel(level) is { } record)
                Reach(levels, record);
        }
    }

    /// <summary>Raises the experience to what the player's level requires, if it is lower. During a visit nothing changes.</summary>
    public void TopUpExperience()
    {
        if (isToppingUp || WQGameManager.VisitMode || InventoryHelper.Currency is not { } currency || WQProtoDatabase.GetMaxLevel() is not { } top)
            return;
        var level = Math.Min(currency.GetCount("level"), top.level);
        if (ReachedLevel(currency) >= level || WQProtoDatabase.GetProtoLevelForLevel(level) is not { } held)
            return;
        // If the purse can't hold that much, this change would start the next one.
        isToppingUp = true;
        currency.Add("xp", held.xpRequirement - currency.GetCount("xp"), "levelUp:deficiency");
        isToppingUp = false;
    }

    private static int ReachedLevel(WQInventory currency) => WQProtoDatabase.GetProtoLevelForXp(currency.GetCount("xp"))?.level ?? 0;

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (itemName == "xp" && inventoryName is null or "currency")
            TopUpExperience();
    }

    private static void Reach(WQLevelManager levels, ProtoLevel level)
    {
        InventoryHelper.SetFlag(Uncelebrated, ToCelebrate + 1);
        WQLevelManager.RaiseLevelUp(levels, level);
        ItemManager.Instance?.CheckForAndNotifyOfMarketUnlocks();
        WQQuestManager.Instance?.ProcessAllQuests();
    }
}
