namespace Shopvane;

/// <summary>The task of one chain that the player is at. After the last one the row keeps a tick.</summary>
public class MainTaskItem : Component
{
    private static readonly string[] Pictures = ["praise", "place-market", "", "", "", "shelf", "bricks", "bricks", "1f483", "decorate"];

    public Label lbDesc;
    public Sprite icon;
    public Grid rewards;
    public SceneObject btnCollect, btnUnCollect, done;

    /// <summary>Around what can be collected.</summary>
    public SceneObject rim;

    private MainTask? curMaintask;

    public void SetUp(int kind)
    {
        var next = MainTaskManager.GetTaskCollectLevelBykind(kind);
        curMaintask = MainTaskManager.GetMissionById(kind, next);
        done.Active = curMaintask is null;
        var isReached = curMaintask is { } open && MainTaskManager.IsReached(open);
        btnCollect.Active = rim.Active = isReached;
        btnUnCollect.Active = !isReached && !done.Active;
        if ((curMaintask ?? MainTaskManager.GetMissionById(kind, next - 1)) is not { } task)
            return;
        lbDesc.Text = GameText.Of("maintask_" + kind, task.targetNum, NameOf(task));
        icon.SetSpriteToFit(kind is 2 or 3 or 4 ? MarketConfManager.instance!.GetGoodDataById(task.Thing)?.IconForCurrentLanguage() : Pictures[kind]);
        rewards.Fill<maintaskRewardItem, MainTaskReward>(done.Active ? [] : task.maintaskReward, static (cell, reward) => cell.SetUp(reward));
    }

    [Callable]
    public void OnGo() => WayOf(curMaintask!).Lead();

    [Callable]
    public void onClickCollect()
    {
        if (curMaintask is not { } task || !MainTaskManager.Collect(task))
            return;
        WQEngineNotifications.RaiseSound("sndMarketReward");
        MainTaskReward.Pay(task.maintaskReward, rewards.Owner.Position);
        SetUp(task.TaskKind);
    }

    /// <summary>Whether the market has what the player's next task of this kind asks for. What is done stays in the list.</summary>
    public static bool IsOpen(int kind) =>
        MainTaskManager.NextOf(kind) is not { } next || MainTaskManager.IsReached(next) || WayOf(next).IsOpen;

    private static MarketWay WayOf(MainTask task) => task.TaskKind switch
    {
        1 => MarketWay.ToScreen(MarketFeature.BiggerMarket),
        2 => MarketWay.ToStorehouse,
        3 => MarketWay.ToShelfOf(MarketConfManager.instance!.GetGoodDataById(task.Thing)?.kind ?? 0),
        4 => MarketWay.ToScreen(MarketFeature.GoodsFactory),
        5 => MarketWay.ToLowestShelf,
        6 or 7 => MarketWay.ToScreen(MarketFeature.Buildings),
        8 => MarketWay.ToScreen(MarketFeature.Stars),
        9 => MarketWay.ToScreen(MarketFeature.Decoration),
        _ => MarketWay.ToEmptyShelf,
    };

    private static string NameOf(MainTask task) => task.TaskKind switch
    {
        2 or 3 or 4 => MarketConfManager.instance!.GetGoodDataById(task.Thing)?.NameForCureentLanguage() ?? "",
        6 => SuperMarketMgr.Instance.shopDatas.Find(shop => shop.id == task.Thing)?.CurShopConf?.name is { } key ? GameText.Of(key) : GameText.Of("maintask_shop"),
        7 => GameText.Of("VHouseName_" + task.Thing),
        8 => MarketConfManager.instance!.marketStarNpcs.GetValueOrDefault(task.Thing)?.name ?? "",
        9 => GameText.Of("VDecorateName_" + task.Thing),
        _ => "",
    };
}
