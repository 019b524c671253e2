namespace Shopvane;

/// <summary>The market's ten chains of long tasks, and how far the player is with each.</summary>
public static class MainTaskManager
{
    public const int Kinds = 10;

    private static readonly PerRun<List<MainTask>> All = new(static () => Assets.Load<TextAsset>("config/quests/Asset_MarketMainTask") is not { } table ? []
        : [.. new XmlTable(table).Select("MainTasks>0>MainTask").Select(MainTask.Load)]);

    public static List<MainTask> mainTaskList => All.Value;

    public static MainTask? GetMissionById(int kind, int id) => mainTaskList.Find(task => task.TaskKind == kind && task.Taskid == id);

    /// <summary>The task of this kind that the player is at; null after the last one.</summary>
    public static MainTask? NextOf(int kind) => GetMissionById(kind, GetTaskCollectLevelBykind(kind));

    /// <summary>The tasks of this kind that can be collected now.</summary>
    public static IEnumerable<MainTask> ReachedOf(int kind)
    {
        for (var id = GetTaskCollectLevelBykind(kind); GetMissionById(kind, id) is { } task && IsReached(task); id++)
            yield return task;
    }

    /// <summary>The first task of this kind that isn't reached yet; null after the last one.</summary>
    public static MainTask? AheadOf(int kind) => GetMissionById(kind, GetTaskCollectLevelBykind(kind) + ReachedOf(kind).Count());

    public static int GetTaskLevelBykind(int kind) => InventoryHelper.GetFlag("MainTaskLevel" + kind);

    public static void SetTaskLevelBykind(int kind, int level) => InventoryHelper.SetFlag("MainTaskLevel" + kind, level);

    /// <summary>How many tasks of this kind have been collected, which is also the number of the next one.</summary>
    public static int GetTaskCollectLevelBykind(int kind) => InventoryHelper.GetFlag("CollectMainTaskLevel" + kind);

    public static void setTaskGoodsJinhuo(int goodsId, int value) => InventoryHelper.SetFlag("getTaskGoodsJinhuo" + goodsId, value);

    public static void setTaskGoodsShangjia(int goodsId, int value) => InventoryHelper.SetFlag("getTaskGoodsShangjia" + goodsId, value);

    public static bool IsReached(MainTask task)
    {
        var market = SuperMarketMgr.Instance;
        var (thing, goal) = (task.Thing, task.targetNum);
        return task.Kind switch
        {
            MainTaskKind.Praise => market.curPriseLevel >= goal,
            MainTaskKind.MarketSize => (int)market.mMarketLevel >= goal,
            MainTaskKind.GoodsOrdered => InventoryHelper.GetFlag("getTaskGoodsJinhuo" + thing) == 1,
            MainTaskKind.GoodsLaid => InventoryHelper.GetFlag("getTaskGoodsShangjia" + thing) == 1,
            MainTaskKind.GoodsLevel => task.Goods?.level >= goal,
            MainTaskKind.ShelfLevel => market.shelfDatas.Exists(shelf => (int)shelf.level >= goal),
            MainTaskKind.Shop => market.shopDatas.Exists(shop => shop.id == thing && shop.curLevel >= goal),
            MainTaskKind.House => market.houseDatas.Exists(house => house.id == thing && house.level >= goal),
            MainTaskKind.Star => MarketStarNpcManager.getNpcLevel(thing) >= goal,
            MainTaskKind.Decoration => MarketConfManager.instance!.marketDecorates.Find(decoration => decoration.id == thing)?.DecorateAccount >= goal,
            _ => false,
        };
    }

    /// <summary>
    /// Marks a task as collected, and goes on to the next of its kind. False when there is nothing to collect, or no longer: then nothing may be paid.
    /// </summary>
    public static bool Collect(MainTask task)
    {
        if (task.Taskid != GetTaskCollectLevelBykind(task.TaskKind) || !IsReached(task))
            return false;
        InventoryHelper.SetFlag("CollectMainTaskLevel" + task.TaskKind, task.Taskid + 1);
        return true;
    }
}
