using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Runs the market as a diligent player does, by taps alone.</summary>
public sealed class Shopkeeper(GameDriver game)
{
    private const float LookAround = 5f;
    private const float Patience = 120f;

    private readonly HashSet<int> tooDear = [];

    /// <summary>Also makes shelves and market bigger and calls rush hours, rather than only keep the shelves full.</summary>
    public bool IsAmbitious { get; init; } = true;

    public int Upgrades { get; private set; }

    public int Orders { get; private set; }

    public int RushHours { get; private set; }

    public int BiggerMarkets { get; private set; }

    /// <summary>Fills shelves and orders what runs out.</summary>
    public void WorkFor(float seconds)
    {
        for (var end = Clock.UnscaledTime + seconds; Clock.UnscaledTime < end; game.Run(LookAround))
            Work();
        CloseDialogs();
    }

    /// <summary>Works until something can be seen, which may not last.</summary>
    public void WorkUntil(string path)
    {
        for (var end = Clock.UnscaledTime + Patience; game.Find(path) is null;)
        {
            if (Clock.UnscaledTime > end)
                throw new JourneyException($"There is no {path}, for {Patience} s");
            Work();
            for (var rest = Clock.UnscaledTime + LookAround; Clock.UnscaledTime < rest && game.Find(path) is null;)
                game.Run(0.5f);
        }
    }

    private void Work()
    {
        CloseDialogs();
        if (SuperMarket.Instance == null || SuperMarket.Mode() != MarketMode.Normal)
            return;
        if (IsAmbitious && MarketHud.Instance!.energyThumb.Active)
        {
            game.Tap("Market_HUD(Clone)/Rush/Button");
            RushHours++;
            return;
        }
        if (IsAmbitious && Enlarge())
            return;
        foreach (var shelf in SuperMarket.Instance.shelfList.Where(static s => s.ShelfState() == MarketShelfState.NONE).ToList())
            if (!IsAmbitious || !Upgrade(shelf))
                Fill(shelf);
        OrderWhatIsMissing();
    }

    /// <summary>Lays the first goods there that the storehouse has.</summary>
    public bool Fill(MarketShelf shelf)
    {
        if (!shelf.goods.Exists(StoreHouseManager.IsHaveStorage))
            return false;
        Choose(shelf, "Restock");
        game.WaitFor(static () => MarketRestockPanel.Instance != null, "The shelf's panel does not open");
        game.Tap("RestockPanel(Clone)/" + MarketRestockPanel.Instance!.goodItems[0].Owner.Name);
        game.WaitFor(() => shelf.ShelfState() != MarketShelfState.NONE, "The shelf stays empty");
        return true;
    }

    /// <summary>Orders more of the goods that are nearly out, as long as the purse and the places for orders allow.</summary>
    public void OrderWhatIsMissing()
    {
        var missing = SuperMarket.Instance!.shelfList.SelectMany(static s => s.goods).Distinct()
            .FirstOrDefault(static g => StoreHouseManager.HaveStorageCount(g) < 10 && CanOrder(g));
        if (missing is null)
            return;
        var orders = StoreHouseManager.StoreHouseStockList.Count;
        game.Tap("Market_HUD(Clone)/Storehouse");
        game.Tap("StoreHousePanel(Clone)/Kind" + missing.kind);
        game.Run(0.5f);
        game.Tap("StoreHousePanel(Clone)/" + StoreHousePanel.instance!.StoreHouseMenuCreator.itemList.Find(c => c.cur_conf == missing)!.Owner.Name);
        game.Tap("StockConfirmDialog(Clone)/Buy");
        game.WaitFor(() => StoreHouseManager.StoreHouseStockList.Count > orders, "The order is not taken");
        Orders++;
        CloseDialogs();
    }

    /// <summary>Escape closes one dialog after another.</summary>
    public void CloseDialogs()
    {
        for (var tries = 0; WQUIManager.Instance!.AnyOpenDialogs(); tries++)
        {
            if (tries > 20)
                throw new JourneyException($"{WQUIManager.Instance.GetOpenDialogs()[^1].Owner.Path} does not close");
            game.Strike(Key.Escape);
            game.Run(1f);
        }
    }

    /// <summary>Moves into the next size of market, when praise and purse allow.</summary>
    public bool Enlarge()
    {
        var reason = "";
        var next = MarketConfManager.instance!.GetMarketLevelConf((int)SuperMarket.Instance!.marketLevel + 1);
        if (next is null || !MarketConfManager.instance.CanUpgrade(ref reason) || InventoryHelper.Currency!.GetCount(next.upgradeItems.key) < next.upgradeItems.amount + 300)
            return false;
        game.Tap("Market_HUD(Clone)/Build");
        game.Tap("UpgradeMarket(Clone)/Buy");
        game.WaitFor(() => SuperMarket.Instance != null && (int)SuperMarket.Instance.marketLevel == next.level, "The bigger market does not open");
        BiggerMarkets++;
        game.Run(2f);
        CloseDialogs();
        return true;
    }

    /// <summary>A customer who offers a present may pass in front of the shelf and take the tap: then comes another one.</summary>
    private void Choose(MarketShelf shelf, string button)
    {
        for (var tries = 0; tries < 4 && game.Find("menu(Clone)/" + button) is null; tries++)
        {
            game.Tap($"Shelves/{shelf.Owner.Name}");
            game.Run(0.4f);
        }
        game.Tap("menu(Clone)/" + button);
    }

    private bool Upgrade(MarketShelf shelf)
    {
        var next = MarketConfManager.instance!.GetMarketShelfLevelConf(shelf.shelfId, shelf.shelfOffer!.level + 1);
        var cost = shelf.UpgradeCost;
        // What fills the shelves must stay in the purse.
        if (next is null || (int)SuperMarketMgr.Instance.marketLevel < next.marketLevel
            || InventoryHelper.Currency!.GetCount(cost.key) < cost.amount + 300 || !tooDear.Add(shelf.shelfId * 100 + (int)shelf.shelfOffer.level))
            return false;
        Choose(shelf, "Upgrade");
        game.Tap("ShelfUpgradePanel(Clone)/Buy");
        game.WaitFor(() => shelf.ShelfState() == MarketShelfState.Upgrade, "The upgrade does not begin");
        Upgrades++;
        CloseDialogs();
        return true;
    }

    private static bool CanOrder(MarketGoodConf goods) =>
        StoreHouseManager.StoreHouseStockList.Count < StoreHouseManager.StockUnlockCount
        && !StoreHouseManager.StoreHouseStockList.Exists(o => o.GetGoods() == goods)
        && StoreHouseManager.TotalItemCount + StoreHouseManager.StockCount <= StoreHouseManager.GetStorageCountForLevel()
        && SuperMarketMgr.Instance.mPrise >= goods.unlockPrise
        && (!goods.needAuthorize || SuperMarketMgr.Instance.isGoodsAuthorize(goods.id))
        && InventoryHelper.Currency!.GetCount("coin") >= goods.restockPrice * StoreHouseManager.StockCount;
}
