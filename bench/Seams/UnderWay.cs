using Shopvane.Engine;
using Shopvane.LocalServices;
using static Shopvane.Bench.Hands;

namespace Shopvane.Bench;

/// <summary>
/// What can be under way. Each begins something in the game as players do, yields while something else comes between and a day passes,
/// and then sees that it has ended well. It yields what stands or lives on the farm then that didn't before. What must hold of everything else is asked by <see cref="SeamPair"/>.
/// </summary>
internal static class UnderWay
{
    public static IReadOnlyDictionary<string, Func<Hands, IEnumerable<string>>> All { get; } = new OrderedDictionary<string, Func<Hands, IEnumerable<string>>>
    {
        ["a sale"] = Sale,
        ["a shelf's upgrade"] = ShelfUpgrade,
        ["goods ordered"] = Order,
        ["a crop"] = Crop,
        ["a job in a workshop"] = Job,
        ["a hired hand on the way"] = Hire,
    };

    private static IEnumerable<string> Sale(Hands player)
    {
        JourneySteps.All["stock"]("");
        player.Game.WaitFor(static () => SuperMarketMgr.Instance.soldUnitDatas.Count > 0, "Nobody buys", 60f);
        yield return "";
    }

    private static IEnumerable<string> ShelfUpgrade(Hands player)
    {
        var shelf = SuperMarket.Instance!.shelfList.First(static one => one.CanUpgrade);
        var (id, level) = (shelf.shelfId, shelf.shelfOffer!.level);
        shelf.SetUpgrade();
        player.Game.Tap("ShelfUpgradePanel(Clone)/Buy");
        player.Game.WaitFor(() => shelf.ShelfState() == MarketShelfState.Upgrade, "The upgrade does not begin");
        yield return "";
        var now = SuperMarket.Instance!.shelfList.Find(one => one.shelfId == id)!;
        Must(now.shelfOffer!.level == level + 1 && now.ShelfState() != MarketShelfState.Upgrade, $"The shelf of {level} is at {now.shelfOffer.level}, {now.ShelfState()}");
    }

    private static IEnumerable<string> Order(Hands player)
    {
        var goods = MarketConfManager.instance!.GetGoodDataById(1000)!;
        var before = StoreHouseManager.HaveStorageCount(goods);
        new Shopkeeper(player.Game).Order(goods);
        Must(StoreHouseManager.StoreHouseStockList.Count == 1, "The order is not taken");
        yield return "";
        Must(StoreHouseManager.StoreHouseStockList.Count == 0, "The order is still on its way");
        var got = StoreHouseManager.HaveStorageCount(goods) - before;
        Must(got == StoreHouseManager.StockCount, $"{got} have come of {StoreHouseManager.StockCount}");
    }

    private static IEnumerable<string> Crop(Hands player)
    {
        player.GoToTheFarm();
        var field = SceneObject.FindAll<MillStage>().First(static mill => mill is { Interact: true, ProtoDataInteract.costType: not null });
        var (seed, place) = (field.ProtoDataInteract!.costType!, field.Owner.Position);
        Have(seed, 50);
        field.OnInteract(seed);
        Must(!field.Interact, "Nothing is sown");
        yield return "";
        player.GoToTheFarm();
        field = SceneObject.FindAll<MillStage>().Single(mill => mill.Owner.Position == place);
        Must(field.Tap, "It is not ripe");
        field.Complete();
        player.Game.Run(4f);
        Must(field.Interact, "It is not reaped");
    }

    private static IEnumerable<string> Job(Hands player)
    {
        const string Oven = "Pastry_Oven_01", Bread = "Bread_01";
        player.GoToTheFarm();
        Have("Flour_01", 5);
        Have("Egg_01", 5);
        var (id, before) = (WorkshopCollect.GetInstanceById(Oven)!.GetId(), Count(Bread));
        Must(WorkshopManager.Instance!.StartCrafting(id, Bread, 1, ItemManager.Instance!.GetItem(Bread)!.creationTimeSeconds, null), "Nothing is baked");
        yield return "";
        player.GoToTheFarm();
        Must(CraftingManager.Instance!.GetCompletedJobsById(id) is { Count: 1 }, "The bread is not ready");
        WorkshopCollect.GetInstanceById(Oven)!.OnWorkshopTapped();
        player.Game.Run(4f);
        Must(Count(Bread) == before + 1, $"There are {Count(Bread) - before} loaves");
    }

    private static IEnumerable<string> Hire(Hands player)
    {
        player.GoToTheFarm();
        MarketController.BuyHero(WQProtoDatabase.GetDataByTypeAndId<ProtoHero>("Dakota_01")!, "FarmHands");
        player.Game.Tap("PremiumPurchaseConfirm(Clone)/Buy");
        yield return "Dakota_01 IDLE 0 > 1";
        player.GoToTheFarm();
        Must(HeroManager.Instance!.GetHero("Dakota_01") is { IsAvailable: true }, "She has not come");
    }
}
