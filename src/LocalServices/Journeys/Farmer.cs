using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Runs the farm as a diligent player does: reaps and sows, keeps the workshops busy, fills orders, builds what is new and buys land. It works on
/// fields and workshops directly, but buys and sells through the game's windows.
/// </summary>
public sealed class Farmer(GameDriver game)
{
    private const float LookAround = 4f;

    /// <summary>Coins that stay in the purse to keep the market going.</summary>
    private const int Reserve = 500;

    private const int EnoughOfAKind = 12;

    /// <summary>How many kinds of goods the storage's window shows without scrolling.</summary>
    private const int CardsInView = 8;

    /// <summary>Speed seeds beyond this number are used.</summary>
    private const int SeedsKept = 20;

    private static readonly FarmStorageType[] Storages = [FarmStorageType.Barn, FarmStorageType.Silo];

    /// <summary>While new land is for sale, a building may cost at most the land's price divided by this.</summary>
    private const int SmallShare = 4;

    private readonly Shopkeeper shopkeeper = new(game);

    public int Harvests { get; private set; }

    public int Crafts { get; private set; }

    public int Orders { get; private set; }

    public int Buildings { get; private set; }

    public int Land { get; private set; }

    public int Upgrades { get; private set; }

    public int Sales { get; private set; }

    private static ProtoLandExpansion? NextPlot =>
        LandExpansionManager.Instance is { } land ? land.GetPossibleExpansions().Where(land.IsLevelUnlocked).MinBy(static plot => plot.unlockCoins) : null;

    /// <summary>Coins that are put aside for something outside the farm.</summary>
    public Func<int> Savings { get; init; } = static () => 0;

    /// <summary>
    /// The price of the next level of all storages that are nearly full. It comes before everything else on the farm, as a full storage stops all work.
    /// </summary>
    public int SavesForStorage => Storages.Where(type => FarmStorageManager.IsNearlyFull(type) && !MayWait(PriceOfMore(type))).Sum(PriceOfMore);

    /// <summary>Goes to the farm, works there for this many seconds, and goes back to the market.</summary>
    public void WorkFor(float seconds)
    {
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("Farm_HUD(Clone)/Market", 60f);
        game.Run(2f);
        for (var end = Clock.UnscaledTime + seconds; Clock.UnscaledTime < end; game.Run(LookAround))
            Work();
        shopkeeper.CloseDialogs();
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm", 60f);
    }

    private void Work()
    {
        // A new building site may have asked for its materials since the last round, in front of the button.
        shopkeeper.CloseDialogs();
        if (PlayerManager.ToCelebrate > 0)
        {
            game.Tap("Farm_HUD(Clone)/NewLevel/Button");
            game.Run(1f);
        }
        shopkeeper.CloseDialogs();
        foreach (var mill in SceneObject.FindAll<MillStage>())
        {
            if (mill.Wait && InventoryHelper.CountOf(FastFinish.SpeedSeed) > SeedsKept)
            {
                InventoryHelper.Currency!.Remove(FastFinish.SpeedSeed, 1, "UseSpeedSeed");
                mill.OnPayToRush(0, 0, 0);
            }
            if (mill.Tap)
            {
                mill.Complete();
                Harvests += mill.Interact ? 1 : 0;
            }
            if (mill.Interact
                && mill.ProtoDataInteract is { costType: { } seed } sowing
                && InventoryHelper.CountOf(seed) >= sowing.costAmount
                && IsWanted(mill))
                mill.OnInteract(seed);
        }
        foreach (var obstacle in SceneObject.FindAll<RemovableObstacle>())
            if (!LandExpansionManager.IsWild(obstacle.Owner.Position) && obstacle.Get<WQDataScript>()?.Data is ProtoObstacles { costType: { } tool })
                obstacle.OnInteract(tool);
        foreach (var site in SceneObject.FindAll<MultiStageConstructionSite>())
            GoOnBuilding(site);
        KeepWorkshopsBusy();
        shopkeeper.CloseDialogs();
        FillOrders();
        EnlargeStorages();
        SellSurplus();
        BuyLand();
        game.Run(1f);
        shopkeeper.CloseDialogs();
        Build();
    }

    private void GoOnBuilding(MultiStageConstructionSite site)
    {
        if (site.CurrentStage is TimeConstructionStage)
            return;
        site.OnInteract();
        game.Run(1f);
        shopkeeper.CloseDialogs();
    }

    private void KeepWorkshopsBusy()
    {
        foreach (var workshop in SceneObject.FindAll<WorkshopCollect>())
        {
            var (crafting, id) = (CraftingManager.Instance!, workshop.GetId());
            for (CraftingJob? done = null; crafting.PeekFirstCompletedJob(id) is { } job && job != done; done = job)
                workshop.OnWorkshopTapped();
            while (workshop.HasRoom && NextWork(id) is { } wanted
                && WorkshopManager.Instance!.StartCrafting(id, wanted.id, 1, wanted.creationTimeSeconds, null))
                Crafts++;
        }
    }

    /// <summary>Of the goods that a workshop can make now, the one of which there are the fewest.</summary>
    private static ProtoInventoryItem? NextWork(string workshop) => WorkshopManager.Instance!.GetWorkshop(workshop)?.crafts()
        .Select(static id => ItemManager.Instance!.GetItem(id)!)
        .Where(static item => item.levelUnlock <= WQLevelManager.CurLevel && CanMake(item) && InventoryHelper.CountOf(item.id) < EnoughOfAKind)
        .MinBy(static item => InventoryHelper.CountOf(item.id));

    private void FillOrders()
    {
        var offers = SceneObject.FindAll<OrderboardMerchantComponent>().SelectMany(static board => board.GetOffers()).ToList();
        if (!offers.Exists(static offer => offer.check()))
            return;
        MerchantBehavior.GetInstanceById("OrderBoard_01")?.OnTouch(new WQTapEvent(null));
        game.Run(2f);
        // The cards are created anew after each sale.
        for (var sold = 0; sold < offers.Count && FindReadyOrder() is { } card; sold++)
        {
            game.Tap(PathOf(card.SellButton!.Owner));
            Orders++;
            game.Run(3f);
        }
        shopkeeper.CloseDialogs();
    }

    private static MerchantOfferCell? FindReadyOrder() => SceneObject.FindAll<MerchantOfferCell>()
        .FirstOrDefault(static card => card.Checked && card.SellButton.Alive()?.Owner.ActiveInHierarchy == true);

    private void EnlargeStorages()
    {
        foreach (var storage in Storages)
        {
            if (MayWait(PriceOfMore(storage)) || FarmStorageManager.MaxLevelReached(storage)
                || FarmStorageManager.LevelUpRequirements(storage)?.All(static need => InventoryHelper.CountOf(need.Key) >= need.Value) != true)
                continue;
            StorageUpgradeDialog.Open(storage);
            shopkeeper.Pay(() => game.Tap("StorageUpgrade(Clone)/Grow"));
            shopkeeper.CloseDialogs();
            Upgrades++;
        }
    }

    /// <summary>Whether the player saves for something cheaper, which comes first.</summary>
    private bool MayWait(int price) => Savings() is > 0 and var other && other < price;

    private static int PriceOfMore(FarmStorageType type) =>
        FarmStorageManager.LevelUpRequirements(type)?.FirstOrDefault(static need => need.Key == "coin").Value ?? 0;

    /// <summary>If the silo is nearly full, sells the goods of which there are the most.</summary>
    private void SellSurplus()
    {
        if (!FarmStorageManager.IsNearlyFull(FarmStorageType.Silo) || SiloManager.Instance is not { SellsLeft: not 0 })
            return;
        WQUIManager.Instance!.OpenCustomDialog<StorageDialog>()!.SetCategoryByCategoryId(FarmStorageType.Silo);
        game.Run(1f);
        var goods = SceneObject.FindAll<SiloCard>().Take(CardsInView).Where(static card => card.sale.ActiveInHierarchy);
        if (goods.MaxBy(static card => InventoryHelper.CountOf(card.Item!.id)) is { } most)
        {
            game.Tap(PathOf(most.sale));
            game.Tap("GenericDialog(Clone)/First");
            Sales++;
        }
        shopkeeper.CloseDialogs();
    }

    private void BuyLand()
    {
        if (NextPlot is not { } plot || MayWait(plot.unlockCoins) || InventoryHelper.CountOf("coin") < plot.unlockCoins + Reserve + SavesForStorage)
            return;
        LandExpansionManager.Instance!.CompleteExpansion(plot.id);
        Land += LandExpansionManager.Instance.IsPurchased(plot.id) ? 1 : 0;
    }

    /// <summary>
    /// Buys the cheapest mill or workshop of a kind that is still missing, or else the most expensive one that can be paid, but
    /// only a cheap one while new land is for sale.
    /// </summary>
    private void Build()
    {
        var most = NextPlot is { } plot ? plot.unlockCoins / SmallShare : int.MaxValue;
        var possible = WQProtoDatabase.All<IProtoMarketItem>()
            .Where(item => item is ProtoMill or ProtoWorkshop && CanBuild(item))
            .OrderBy(static item => item.purchaseCosts![0].Value)
            .ToList();
        var wanted = possible.Find(static item => WQEntitiesManager.GetWorldEntitiesOfKind(item).Count == 0)
            ?? possible.FindLast(item => item.purchaseCosts![0].Value <= most);
        if (wanted is null)
            return;
        Market.OpenDialog(((ProtoData)wanted).id);
        game.Run(2f);
        if (SceneObject.FindAll<MarketCard>().FirstOrDefault(card => card.Item == wanted && !card.IsLocked) is { } card)
        {
            game.Tap(PathOf(card.buyButton));
            game.Tap("Placement_HUD(Clone)/Confirm");
            Buildings++;
        }
        shopkeeper.CloseDialogs();
    }

    private string PathOf(SceneObject target) =>
        Enumerable.Range(1, 50).Select(number => $"{target.Name}#{number}").First(path => game.Find(path) == target);

    /// <summary>Whether more of a field's crop is needed. Any more would only fill the silo.</summary>
    private static bool IsWanted(MillStage mill) =>
        (mill.Get<WQDataScript>()?.Data as ProtoMill)?.lootItem is not { } good || InventoryHelper.CountOf(good) < EnoughOfAKind;

    private static bool CanMake(ProtoInventoryItem item) => item.purchaseCosts?.All(static cost => InventoryHelper.CountOf(cost.Key) >= cost.Value) == true;

    private bool CanBuild(IProtoMarketItem item) =>
        item.showInMarket && item.levelUnlock <= WQLevelManager.CurLevel && item.IsBuyable(WQLevelManager.CurLevel)
        && item.purchaseCosts is [{ Key: "coin" } cost, ..] && !MayWait(cost.Value) && InventoryHelper.CountOf("coin") >= cost.Value + Reserve + SavesForStorage
        && !MarketCard.IsFull(item) && MarketController.WhyNobodyBuilds(item) is null;
}
