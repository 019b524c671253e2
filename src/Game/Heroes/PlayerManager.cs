namespace Shopvane;

/// <summary>Turns experience into levels, one step for each level, and knows what a level brings.</summary>
public class PlayerManager : Component
{
    private static readonly MarketCategory[] UnlockOrder =
    [
        MarketCategory.FarmHand, MarketCategory.PrizedAnimal, MarketCategory.Animal, MarketCategory.WorkStation, MarketCategory.Crop,
        MarketCategory.Decoration,
    ];

    /// <summary>The highest level whose step has begun in this run: it may still wait for the tutorial.</summary>
    private int _levelUpSeen;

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

    public override void Start()
    {
        WQEngineNotifications.ResourceChanged += OnResourceChanged;
        // Whoever left before the celebration has it now.
        WQEngineNotifications.GameDidLoad += CheckLevelUp;
        WQGameManager.VisitModeChanged += CheckAtHome;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        WQEngineNotifications.GameDidLoad -= CheckLevelUp;
        WQGameManager.VisitModeChanged -= CheckAtHome;
    }

    /// <summary>Brings level and experience into step; on a visit nothing changes.</summary>
    public void CheckLevelUp()
    {
        if (WQGameManager.VisitMode || InventoryHelper.Currency is not { } currency || WQProtoDatabase.GetMaxLevel() is not { } top)
            return;
        var xp = currency.GetCount("xp");
        var current = Math.Min(currency.GetCount("level"), top.level);
        var reached = WQProtoDatabase.GetProtoLevelForXp(xp)?.level ?? 0;
        if (reached > current)
            SurfaceLevelUp(currency, reached);
        else if (reached < current && !isToppingUp && WQProtoDatabase.GetProtoLevelForLevel(current) is { } held)
        {
            // The purse may hold less than that.
            isToppingUp = true;
            currency.Add("xp", held.xpRequirement - xp, "levelUp:deficiency");
            isToppingUp = false;
        }
    }

    /// <summary>A level may have been reached on the visit.</summary>
    private void CheckAtHome(bool isVisit) => CheckLevelUp();

    private void OnResourceChanged(string? inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (itemName == "xp" && inventoryName is null or "currency")
            CheckLevelUp();
    }

    private void SurfaceLevelUp(WQInventory currency, int reached)
    {
        var first = Math.Max(currency.GetCount("level"), _levelUpSeen) + 1;
        if (first > reached)
            return;
        _levelUpSeen = reached;
        if (!Attention.IsClear)
            StartRoutine(ShowWhenClear(currency, first, reached));
        else if (!Lessons.IsFTUEActive())
            Celebrate(currency, first, reached);
        else
            DialogManager.Instance?.Add(() => Celebrate(currency, first, reached), static () => !Lessons.IsFTUEActive());
    }

    /// <summary>A sweep over the fields goes on to its end, and no window closes for a celebration. It leads to something on the player's farm, so it waits until he is there.</summary>
    private static IEnumerator ShowWhenClear(WQInventory currency, int first, int reached)
    {
        while (!Attention.IsClear || MarketHud.showAllDoober || Lessons.IsFTUEActive() || WQGameManager.VisitMode || WQGameManager.VisitModeLoading || currency.GetCount("level") < first - 1)
            yield return null;
        Celebrate(currency, first, reached);
    }

    /// <summary>The windows lie on top of each other, the lowest level in front.</summary>
    private static void Celebrate(WQInventory currency, int first, int reached)
    {
        var celebrations = new Stack<ProtoCustomLevelUpDialog>();
        for (var level = first; level <= reached; level++)
            if (Reach(currency, level) is { } celebration)
                celebrations.Push(celebration);
        foreach (var celebration in celebrations)
            LevelUpDialog.ShowDialog(celebration);
    }

    private static ProtoCustomLevelUpDialog? Reach(WQInventory currency, int level)
    {
        var missing = level - currency.GetCount("level");
        if (missing > 0)
            currency.Add("level", missing, "levelUpDialog");
        if (level <= 1 || WQProtoDatabase.GetProtoLevelForLevel(level) is not { } record || WQLevelManager.Instance is not { } levels
            || WQProtoDatabase.All<ProtoCustomLevelUpDialog>().FirstOrDefault(dialog => dialog.level == level) is not { } celebration)
            return null;
        WQLevelManager.RaiseLevelUp(levels, record);
        return celebration;
    }
}
