namespace Shopvane;

public delegate void CoinExpansionPurchasedHandler(ProtoLandExpansion expansion, int coinPurchasePrice);

public delegate void LandExpansionHandler(ProtoLandExpansion expansion);

/// <summary>Buying land: a tap on wild land tells what it needs, and the coin that is dragged over it pays.</summary>
public partial class LandExpansionManager
{
    private static readonly (string Content, string Quest)[] Discoveries =
        [("POI:Pond_01", "FTUE_PHASE12_01"), ("POI:Mine_01", "FTUE_PHASE18_01"), ("POI:Cove_01", "FTUE_PHASE30_01")];

    private LandExpansionToaster? _dialog;

    public static event CoinExpansionPurchasedHandler? OnCoinExpansionPurchased;

    /// <summary>Raised when something lay on land that was bought, with how much there was of each item.</summary>
    public static event Action<ProtoLandExpansion, Dictionary<string, int>>? OnDoobersSpawned;

    /// <summary>Raised when the player looked at land that is still too far away.</summary>
    public static event LandExpansionHandler? OnViewAdjacentWarn;

    public bool HandleGesture(WQGestureEvent gesture)
    {
        if (gesture is not WQTapEvent)
            return false;
        Dismiss();
        return GetLandExpansion(GetId(WQTouchManager.GroundPositionFromScreen(gesture.Position))) is { } plot && OnTapWorld(plot);
    }

    /// <returns>Whether the tap was meant for the plot.</returns>
    public bool OnTapWorld(ProtoLandExpansion plot)
    {
        if (WQGameManager.VisitMode || IsHardLocked(plot) || IsPurchased(plot.id) || plot.hero == OutOfBounds)
            return false;
        // The window may be open already, if the map led here and the player taps the sign as well.
        Dismiss();
        WQToaster.DismissAllToasters();
        var isBeside = IsExpansionPossible(plot);
        if (!isBeside || !IsNearLevel(plot))
        {
            if (!isBeside && plot.customErrorText is { Length: > 0 } special)
                ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", special) ?? "", 3f, customIcon: plot.customIcon ?? "");
            else if (WQLevelManager.CurLevel < plot.unlockLevel)
                ToasterHelper.ShowInfoToaster(VLoc.T2("App", "explore_adjacentLevelLocked", "level", plot.unlockLevel) ?? "", 2f, customIcon: "level-star");
            else
                ToasterHelper.ShowInfoToaster(VLoc.T("App", "explore_adjacent") ?? "", 2f);
            if (!isBeside)
                OnViewAdjacentWarn?.Invoke(plot);
            return true;
        }
        WQGameNotifications.RaiseLandExpansionHighlight([plot.id]);
        // A player who can't buy the plot yet only wants to see its price, and keeps the farm in view.
        if (CanExpand(plot))
            WQRtsCameraController.FocusCameraAt(plot.position, null);
        _dialog = WQUIManager.Instance?.OpenCustomDialog<LandExpansionToaster>();
        if (_dialog != null)
            _dialog.Setup(plot);
        if (CanExpand(plot))
            GloomVacuumController.Instance?.EnterInteractionMode(plot);
        return true;
    }

    /// <summary>Buys a plot for coins.</summary>
    public void CompleteExpansion(string key)
    {
        if (WQGameManager.VisitMode || GetLandExpansion(key) is not { } plot || !CanExpand(plot))
            return;
        InventoryHelper.Currency!.Remove(InventoryHelper.SoftCurrency, plot.unlockCoins, "LandExpansion");
        OnCoinExpansionPurchased?.Invoke(plot, plot.unlockCoins);
        Take(plot);
    }

    /// <summary>Takes a plot that was paid for in another way.</summary>
    public void CompleteExpansionwithoutcheckCanExpand(string key)
    {
        if (!WQGameManager.VisitMode && GetLandExpansion(key) is { } plot && !IsPurchased(key))
            Take(plot);
    }

    /// <summary>Opens a plot on the map, whoever it belongs to.</summary>
    public static void PerformExpansion(ProtoLandExpansion plot)
    {
        WQObstructionManager.Instance?.RemoveObstructedArea(plot.position, _cellsPerTile, _cellsPerTile);
        WQGameNotifications.RaiseLandExpansion(plot.id, "started");
        WQGameNotifications.RaiseLandExpansion(plot.id, "completed");
        if (plot.dc_plotContains is not { Length: > 0 } content || WQQuestManager.Instance is not { } quests)
            return;
        if (Discoveries.FirstOrDefault(discovery => content.Contains(discovery.Content)).Quest is { } id && quests.GetQuest(id) is { } quest)
            quests.StartQuest(quest);
    }

    /// <summary>Opens the land that a building brings with it.</summary>
    public static void OnBuildingComplete(string id)
    {
        if (Instance is not { } manager || WQGameManager.VisitMode)
            return;
        foreach (var plot in manager.GetWildLand().Where(plot => plot.hero == id).ToList())
        {
            manager.main_purchased.Add(plot.id);
            WQGameManager.RequestSaveUserBlob();
            PerformExpansion(plot);
        }
    }

    /// <summary>Takes all land at once, for developers.</summary>
    public void TakeAllExpansions()
    {
        foreach (var plot in GetWildLand().Where(static plot => !IsHardLocked(plot)).ToList())
        {
            main_purchased.Add(plot.id);
            PerformExpansion(plot);
        }
    }

    /// <summary>Whether the player's level is near enough to buy the plot, at least for gems. Land of much later levels isn't offered yet.</summary>
    private bool IsNearLevel(ProtoLandExpansion plot) =>
        IsLevelUnlocked(plot) || plot.minUnlockLevelBuyThrough >= 0 && WQLevelManager.CurLevel >= plot.minUnlockLevelBuyThrough;

    private void Take(ProtoLandExpansion plot)
    {
        // This comes first, as those who hear that the coin is gone ask whether the land was bought.
        main_purchased.Add(plot.id);
        Dismiss();
        WQGameManager.RequestSaveUserBlob();
        if (plot.buildItem is { Length: > 0 } item)
            WQUIManager.Instance?.SprayDoobersForResource(item, plot.buildAmount, 0, plot.position, 0f);
        if (plot.lootTableId is { Length: > 0 } table && LootTableManager.Instance is { } loot)
        {
            var found = loot.SpawnDoobersAt(table, plot.position, 0f, 1);
            OnDoobersSpawned?.Invoke(plot, found);
        }
        PerformExpansion(plot);
    }

    private void Dismiss()
    {
        WQGameNotifications.RaiseLandExpansionHighlight(null);
        GloomVacuumController.Instance?.EndInteractionMode();
        if (_dialog != null)
            WQUIManager.CloseDialog(_dialog.Owner);
        _dialog = null;
    }
}
