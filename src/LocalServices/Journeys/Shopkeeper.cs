using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Runs the market as a diligent player does, by taps alone.</summary>
public sealed class Shopkeeper(GameDriver game)
{
    private const float LookAround = 5f;
    private const float Patience = 120f;

    /// <summary>Seconds to wait for what depends on customers and suppliers.</summary>
    private const float LongPatience = 900f;

    /// <summary>Coins that stay in the purse to fill the shelves.</summary>
    private const int Reserve = 300;

    /// <summary>Goods of a kind are nearly out when there are fewer than this.</summary>
    private const int FewGoods = 20;

    /// <summary>While the player saves for a bigger market, other things may cost at most its price divided by this.</summary>
    private const int SmallShare = 10;

    private readonly HashSet<int> tooDear = [];

    /// <summary>Whether to improve shelves and market and call rush hours as well, rather than only keep the shelves full.</summary>
    public bool IsAmbitious { get; init; } = true;

    /// <summary>Coins that are put aside for something outside the market.</summary>
    public Func<int> Savings { get; init; } = static () => 0;

    /// <summary>The price of the next size of the market; 0 if there is none or praise doesn't allow it yet.</summary>
    public static int PriceOfBiggerMarket
    {
        get
        {
            var market = SuperMarketMgr.Instance;
            var next = MarketConfManager.instance!.GetMarketLevelConf((int)market.mMarketLevel + 1);
            return next is not null && market.mPrise >= next.prise ? next.upgradeItems.amount : 0;
        }
    }

    public int Upgrades { get; private set; }

    public int Orders { get; private set; }

    public int RushHours { get; private set; }

    public int BiggerMarkets { get; private set; }

    public int Licences { get; private set; }

    private static IEnumerable<MarketGoodConf> GoodsForShelves => SuperMarket.Instance!.shelfList.SelectMany(static s => s.goods).Distinct();

    /// <summary>Works for this many seconds.</summary>
    public void WorkFor(float seconds)
    {
        for (var end = Clock.UnscaledTime + seconds; Clock.UnscaledTime < end; game.Run(LookAround))
            Work();
        CloseDialogs();
    }

    /// <summary>Works until something can be seen. Looks often, as it may soon be gone.</summary>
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

    /// <summary>Works until this many goods are on the shelves, so that a shop that is left alone sells something.</summary>
    public void WorkUntilStocked(int goods) => WorkUntil(() => CountGoodsOnSale() >= goods, $"There are no {goods} goods on the shelves");

    /// <summary>Works until the purse holds this many coins.</summary>
    public void WorkUntilEarned(int coins) => WorkUntil(() => InventoryHelper.CountOf("coin") >= coins, $"{coins} coins are not earned");

    /// <summary>Collects all that the book pays now.</summary>
    public void CollectRewards()
    {
        // A book that only has the stories yet opens on them, not on the page that pays.
        if (BookNow.CountReady() is not (> 0 and var ready) || !BookPages.Here.Any(static page => page.Dialog == nameof(BookNow)))
            return;
        game.Tap(JourneySteps.OnHud("Book"));
        game.Run(0.5f);
        game.Tap(ready > 1 ? "Book(Clone)/CollectAll" : "Book(Clone)/Collect");
        game.Run(1f);
        CloseDialogs();
    }

    /// <summary>Fills a shelf with the goods that its sign shows.</summary>
    public bool Fill(MarketShelf shelf)
    {
        if (shelf.GoodsToPutUp is null)
            return false;
        // A dialog may have opened while another shelf was filled.
        CloseDialogs();
        game.Tap($"Shelves/{shelf.Owner.Name}/Tip");
        // All others that the storehouse has goods for follow by themselves.
        game.WaitFor(
            static () => !SuperMarket.Instance!.shelfList.Exists(static one => one.IsIdleAndEmpty && one.GoodsToPutUp is not null), "A shelf stays empty");
        return true;
    }

    /// <summary>Orders the most expensive goods of a kind that is nearly out, if the purse and the places for orders allow.</summary>
    public void OrderWhatIsMissing()
    {
        if (GoodsForShelves.Where(static g => InStock(g.kind) < FewGoods && CanOrder(g)).MaxBy(static g => g.sellPrice) is { } missing)
            Order(missing);
    }

    public void Order(MarketGoodConf goods)
    {
        // Other orders may arrive meanwhile, so counting them isn't enough.
        var before = StoreHouseManager.StoreHouseStockList.ToList();
        TapCard(goods);
        game.WaitFor(() => StoreHouseManager.StoreHouseStockList.Exists(o => !before.Contains(o)), "The order is not taken");
        Orders++;
        CloseDialogs();
    }

    /// <summary>Taps something that has a price, and says yes when the game asks about a large sum.</summary>
    public void Pay(Action tap)
    {
        tap();
        game.Run(0.5f);
        if (game.Find("GenericDialog(Clone)/First") is not null)
            game.Tap("GenericDialog(Clone)/First");
    }

    /// <summary>Closes all dialogs, one after another, with Escape.</summary>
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

    /// <summary>Moves into the next size of market, if praise and purse allow.</summary>
    public bool Enlarge()
    {
        var reason = "";
        var next = MarketConfManager.instance!.GetMarketLevelConf((int)SuperMarket.Instance!.marketLevel + 1);
        if (next is null || !MarketConfManager.instance.CanUpgrade(ref reason) || !CanPay((next.upgradeItems.key, next.upgradeItems.amount)))
            return false;
        game.Tap("Market_HUD(Clone)/Build");
        game.Tap("UpgradeMarket(Clone)/Buy");
        game.WaitFor(() => SuperMarket.Instance != null && (int)SuperMarket.Instance.marketLevel == next.level, "The bigger market does not open");
        BiggerMarkets++;
        game.Run(2f);
        CloseDialogs();
        return true;
    }

    private void WorkUntil(Func<bool> isDone, string complaint)
    {
        for (var end = Clock.UnscaledTime + LongPatience; !isDone(); game.Run(LookAround))
        {
            if (Clock.UnscaledTime > end)
                throw new JourneyException(complaint);
            Work();
        }
        CloseDialogs();
    }

    private void Work()
    {
        CloseDialogs();
        // Lessons come first: the player has to follow them.
        if (SuperMarket.Instance == null || SuperMarket.Mode() != MarketMode.Normal || FTUEManager.IsOnRails())
            return;
        if (IsAmbitious && MarketHud.Instance!.energyThumb.Active && SuperMarket.Instance.IsWellStocked)
        {
            game.Tap("Market_HUD(Clone)/Rush/Button");
            RushHours++;
            return;
        }
        if (IsAmbitious && Enlarge())
            return;
        // Upgrades come first, because one filled shelf fills all others.
        var empty = SuperMarket.Instance.shelfList.FindAll(static s => s.ShelfState() == MarketShelfState.NONE);
        if (IsAmbitious)
            empty.RemoveAll(Upgrade);
        foreach (var shelf in empty.Where(static s => s.IsIdleAndEmpty))
            Fill(shelf);
        OrderWhatIsMissing();
        if (IsAmbitious && (BuyLicence() || EnlargeStorehouse() || Learn() || AddPlaceForOrders()))
            CloseDialogs();
    }

    /// <summary>Buys the cheapest licence for new goods.</summary>
    private bool BuyLicence()
    {
        if (GoodsForShelves.Where(g => IsOpen(g) && !g.MaySell && CanSpare(g.LicencePrice)).MinBy(static g => g.LicencePrice.Count) is not { } wanted)
            return false;
        Pay(() => TapCard(wanted));
        game.WaitFor(() => wanted.MaySell, $"There is no licence for {wanted.name}");
        Licences++;
        return true;
    }

    /// <summary>Learns the cheapest skill.</summary>
    private bool Learn()
    {
        if (!HudEntry.Find("Skills", HudPlace.Market).IsOpen)
            return false;
        var skills = MarketSkillManager.Instance!;
        var next = skills.marketSkills.Where(static s => s.level < s.maxLevel)
            .Select(s => (s.id, s.level, Costs: skills.GetMarketSkillAdditionList(s.id, s.level)[0].costItem))
            .Where(s => s.Costs.All(c => CanSpare((c.key, c.amount)))).OrderBy(static s => s.Costs[0].amount).FirstOrDefault();
        if (next.Costs is null)
            return false;
        game.Tap("Market_HUD(Clone)/Skills");
        Pay(() => game.Tap("SkillPanel(Clone)/Btn_Levelup_" + next.id));
        game.WaitFor(() => skills.GetMarketSkill(next.id)!.level > next.level, "The skill is not learned");
        return true;
    }

    /// <summary>Enlarges the storehouse once it has no room for another order.</summary>
    private bool EnlargeStorehouse()
    {
        if (StoreHouseManager.HasRoomForOrder
            || StoreHouseManager.isMaxLevel
            || StoreHouseManager.GetStorageConfigForLevel() is not { } room
            || !CanSpare((room.unlockItem!, room.unlockCount)))
            return false;
        StoreHouseManager.ShowStoreHouseExpandPanel();
        game.Tap("StoreHouseExpand(Clone)/More/Buy");
        return true;
    }

    private bool AddPlaceForOrders()
    {
        if (StoreHouseManager.NextStockSlot is not { } place || !CanSpare((place.unlockItem!, place.unlockCount)))
            return false;
        game.Tap("Market_HUD(Clone)/Storehouse");
        game.Tap("StoreHousePanel(Clone)/More/Cost");
        return true;
    }

    /// <summary>Opens the storehouse, scrolls to the goods and taps them.</summary>
    private void TapCard(MarketGoodConf goods)
    {
        game.Tap("Market_HUD(Clone)/Storehouse");
        game.Tap("StoreHousePanel(Clone)/Kind" + goods.kind);
        game.Run(0.5f);
        var cards = StoreHousePanel.instance!.Cards;
        var card = cards.First(c => c.cur_conf == goods).Owner;
        UIDragPanelHelper.SpringPanelItemCenter(card.GetInParents<DraggablePanel>()!, card);
        game.Tap("StoreHousePanel(Clone)/" + card.Name);
    }

    /// <summary>
    /// Opens a shelf's menu and taps a button in it. A customer who offers a present may pass in front and take the tap, so it tries a few times.
    /// </summary>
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
        if (next is null || (int)SuperMarketMgr.Instance.marketLevel < next.marketLevel
            || !CanSpare((cost.key, cost.amount)) || !tooDear.Add(shelf.shelfId * 100 + (int)shelf.shelfOffer.level))
            return false;
        Choose(shelf, "Upgrade");
        game.Tap("ShelfUpgradePanel(Clone)/Buy");
        game.WaitFor(() => shelf.ShelfState() == MarketShelfState.Upgrade, "The upgrade does not begin");
        Upgrades++;
        CloseDialogs();
        return true;
    }

    private static int CountGoodsOnSale() =>
        SuperMarket.Instance!.shelfList.Sum(static s => s.ShelfState() == MarketShelfState.OnSell ? s.cur_GoodsOffer?.remainNum ?? 0 : 0);

    /// <summary>How many goods of a kind lie in the storehouse or are on their way.</summary>
    private static int InStock(int kind) =>
        GoodsForShelves.Where(g => g.kind == kind).Sum(StoreHouseManager.HaveStorageCount)
        + StoreHouseManager.StoreHouseStockList.Count(o => o.GetGoods()?.kind == kind) * StoreHouseManager.StockCount;

    private static bool IsOpen(MarketGoodConf goods) => SuperMarketMgr.Instance.mPrise >= goods.unlockPrise;

    private bool CanPay((string Item, int Count) price) =>
        InventoryHelper.CountOf(price.Item) >= price.Count + (price.Item == "coin" ? Reserve + Savings() : 0);

    /// <summary>
    /// Whether something can be bought now. Once praise allows a bigger market, only small things are bought until there is the money for it.
    /// </summary>
    private bool CanSpare((string Item, int Count) price) => CanPay(price) && (PriceOfBiggerMarket == 0 || price.Count <= PriceOfBiggerMarket / SmallShare);

    private static bool CanOrder(MarketGoodConf goods) =>
        StoreHouseManager.HasPlaceForOrder
        && StoreHouseManager.HasRoomForOrder
        && IsOpen(goods) && goods.MaySell
        && InventoryHelper.CountOf("coin") >= goods.restockPrice * StoreHouseManager.StockCount;
}
