namespace Shopvane;

/// <summary>Turns experience into levels, one step for each level, and knows what a level brings.</summary>
public class PlayerManager : Component
{
    private static readonly MarketCategory[] UnlockOrder =
    [
        MarketCategory.FarmHand, MarketCategory.PrizedAnimal, MarketCategory.Animal, MarketCategory.WorkStation, MarketCategory.Crop,
        MarketCategory.Decoration,
    ];

    private bool isToppingUp;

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

    /// <summary>
    /// A level counts from its celebration on. That leads to something on the player's farm, so it waits until he is there, closes no
    /// window, and lets a sweep over the fields go on to its end.
    /// </summary>
    public override void Update()
    {
        if (OnTheFarm.IsThere && !WQGameManager.VisitMode && !WQGameManager.VisitModeLoading && Attention.IsClear && !Lessons.IsFTUEActive()
            && InventoryHelper.Currency is { } currency && ReachedLevel(currency) is var reached && reached > currency.GetCount("level"))
            Celebrate(currency, reached);
    }

    /// <summary>Experience never lies behind the level; on a visit nothing changes.</summary>
    public void TopUpExperience()
    {
        if (isToppingUp || WQGameManager.VisitMode || InventoryHelper.Currency is not { } currency || WQProtoDatabase.GetMaxLevel() is not { } top)
            return;
        var level = Math.Min(currency.GetCount("level"), top.level);
        if (ReachedLevel(currency) >= level || WQProtoDatabase.GetProtoLevelForLevel(level) is not { } held)
            return;
        // The purse may hold less than that.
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

    /// <summary>The windows lie on top of each other, the lowest level in front.</summary>
    private static void Celebrate(WQInventory currency, int reached)
    {
        var celebrations = new Stack<ProtoCustomLevelUpDialog>();
        for (var level = currency.GetCount("level") + 1; level <= reached; level++)
            if (Reach(currency, level) is { } celebration)
                celebrations.Push(celebration);
        foreach (var celebration in celebrations)
            LevelUpDialog.ShowDialog(celebration);
    }

    private static ProtoCustomLevelUpDialog? Reach(WQInventory currency, int level)
    {
        currency.Add("level", 1, "levelUpDialog");
        if (level <= 1 || WQProtoDatabase.GetProtoLevelForLevel(level) is not { } record || WQLevelManager.Instance is not { } levels
            || WQProtoDatabase.All<ProtoCustomLevelUpDialog>().FirstOrDefault(dialog => dialog.level == level) is not { } celebration)
            return null;
        WQLevelManager.RaiseLevelUp(levels, record);
        return celebration;
    }
}
