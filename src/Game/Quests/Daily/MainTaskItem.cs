namespace Shopvane;

/// <summary>A row for one chain of long tasks, with the task that the player is at. After the last one that can be done, it keeps a tick.</summary>
public class MainTaskItem : Component
{
    private static readonly string[] Pictures = ["praise", "place-market", "", "", "", "shelf", "bricks", "bricks", "1f483", "decorate"];

    public Label lbDesc;
    public Sprite icon;
    public Grid rewards;
    public SceneObject btnCollect, btnUnCollect, done;

    /// <summary>Says when the task can be done, in place of the button that leads there.</summary>
    public Label delay;

    /// <summary>Shown around a task that can be collected.</summary>
    public SceneObject rim;

    private MainTask? curMaintask;

    public void SetUp(int kind)
    {
        var next = MainTaskManager.GetTaskCollectLevelBykind(kind);
        curMaintask = next == 0 || IsOpen(kind) ? MainTaskManager.GetMissionById(kind, next) : null;
        done.Active = curMaintask is null;
        var isReached = curMaintask is { } open && MainTaskManager.IsReached(open);
        btnCollect.Active = rim.Active = isReached;
        Delay.Show(btnUnCollect, delay, !isReached && !done.Active, () => WayOf(curMaintask!).Delay);
        if ((curMaintask ?? MainTaskManager.GetMissionById(kind, next - 1)) is not { } task)
            return;
        lbDesc.Text = TextOf(task);
        icon.SetSpriteToFit(PictureOf(task));
        var pay = isReached ? MainTaskReward.From(BookNow.LineOf(KeyOf(task))!.Rewards) : task.Rewards;
        rewards.Fill<maintaskRewardItem, MainTaskReward>(done.Active ? [] : pay.Take(3), static (cell, reward) => cell.SetUp(reward));
    }

    [Callable]
    public void OnGo() => WayOf(curMaintask!).Lead();

    [Callable]
    public void onClickCollect()
    {
        BookNow.Collect(KeyOf(curMaintask!), rewards.Owner);
        GetInParents<MarketTaskPanel>()!.Show();
    }

    /// <summary>The long tasks that can be collected, and the next shop to open. Several of a kind are collected together.</summary>
    public static IEnumerable<Deed> Deeds() => Enumerable.Range(0, MainTaskManager.Kinds).SelectMany(MainTaskManager.ReachedOf)
        .Select(static task => new Deed(KeyOf(task), PictureOf(task), TextOf(task), 1, 1)
        {
            Rewards = MainTaskReward.Amounts(task.Rewards),
            Collect = place => Collect(task, place),
        })
        .Concat(NextShop());

    /// <summary>Whether to list this kind: the market has what the next task needs, or there is nothing left to do for it.</summary>
    public static bool IsOpen(int kind) =>
        MainTaskManager.NextOf(kind) is not { } next || MainTaskManager.IsReached(next) || WayOf(next).IsOpen;

    /// <summary>The next closed shop of the street, once the player has half of its price, with what its task pays for opening it.</summary>
    private static IEnumerable<Deed> NextShop()
    {
        if (MainTaskManager.AheadOf((int)MainTaskKind.Shop) is not { } task || !WayOf(task).IsOpen
            || SuperMarketMgr.Instance.shopDatas.Find(shop => shop.id == task.Thing) is not { Level: 0, Now.Price: { } price } closed
            || InventoryHelper.CountOf(price.key) is var has && has < price.amount / 2)
            yield break;
        yield return new Deed(KeyOf(task), closed.Next!.icon!, VLoc.T2("Market", "OpenShop", "shop", NameOf(task)) ?? "", has, price.amount)
        {
            Rewards = MainTaskReward.Amounts(task.Rewards),
            Lead = WayOf(task).Lead,
            Delay = () => has < price.amount ? Delay.Missing([KeyValuePair.Create(price.key, price.amount - has)]) : null,
        };
    }

    private static string KeyOf(MainTask task) => task.Kind switch
    {
        MainTaskKind.Praise => MarketMission.PraiseLevel,
        MainTaskKind.MarketSize => Deed.KeyOf(DeedKind.MarketUpgraded),
        MainTaskKind.ShelfLevel => Deed.KeyOf(DeedKind.ShelfUpgraded),
        _ => "maintask_" + task.TaskKind,
    };

    /// <param name="place">Where the rewards come out.</param>
    private static bool Collect(MainTask task, SceneObject place)
    {
        if (!MainTaskManager.Collect(task))
            return false;
        WQEngineNotifications.RaiseSound("sndMarketReward");
        MainTaskReward.Pay(task.Rewards, place.Position);
        return true;
    }

    private static string TextOf(MainTask task)
    {
        var goal = task.Kind is MainTaskKind.Star ? MarketStarNpcManager.HeartsAt(task.targetNum) : task.targetNum;
        return GameText.Of("maintask_" + task.TaskKind, goal, NameOf(task));
    }

    private static string PictureOf(MainTask task) => task.Goods?.IconForCurrentLanguage() ?? Pictures[task.TaskKind];

    private static MarketWay WayOf(MainTask task) => task.Kind switch
    {
        MainTaskKind.MarketSize => MarketWay.ToScreen("Build"),
        MainTaskKind.GoodsOrdered => MarketWay.ToStorehouse.For(task.Goods!),
        MainTaskKind.GoodsLaid => MarketWay.ToShelfOf(task.Goods!.kind).For(task.Goods),
        MainTaskKind.GoodsLevel => MarketWay.ToScreen("Factory"),
        MainTaskKind.ShelfLevel => MarketWay.ToShelfFor(task.targetNum),
        MainTaskKind.Shop => MarketWay.ToBuilding(() =>
            MarketShopsManager.Instance.Alive()?.MarketShops.FirstOrDefault(shop => shop.ShopID == task.Thing)),
        MainTaskKind.House => MarketWay.ToBuilding(() =>
            MarketHousesManager.Instance.Alive()?.MarketHouses.FirstOrDefault(house => house.HouseID == task.Thing)),
        MainTaskKind.Star => MarketWay.ToScreen("Stars"),
        MainTaskKind.Decoration => MarketWay.ToScreen("Decorate"),
        _ => MarketWay.ToEmptyShelf,
    };

    private static string NameOf(MainTask task) => task.Kind switch
    {
        MainTaskKind.Shop => GameText.Of(SuperMarketMgr.Instance.shopDatas.Find(shop => shop.id == task.Thing)?.CurShopConf?.name ?? "maintask_shop"),
        MainTaskKind.House => GameText.Of("VHouseName_" + task.Thing),
        MainTaskKind.Star => MarketConfManager.instance!.marketStarNpcs.GetValueOrDefault(task.Thing)?.name ?? "",
        MainTaskKind.Decoration => GameText.Of("VDecorateName_" + task.Thing),
        MainTaskKind.GoodsLevel => task.Goods?.NameForCureentLanguage() ?? "",
        _ => task.Goods?.NameWithinSentence() ?? "",
    };
}
