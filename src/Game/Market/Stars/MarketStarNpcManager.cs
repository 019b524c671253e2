namespace Shopvane;

/// <summary>
/// Plans the visits of the stars whom the player knows: a list of them comes one by one, then there is a rest, then the next
/// list follows. Friendship grows with gifts.
/// </summary>
public partial class MarketStarNpcManager : SavedComponent
{
    private const int UnlockPraiseLevel = 3;

    private const string FeatureQuest = "QST_FTUE_SuperMarket_StarNpc";
    private const string FirstVisitQuest = "QST_FTUE_SuperMarket_StarNpc_1";
    private const float ToasterSeconds = 1.5f;

    /// <summary>How many of the stars that the player knows come in each list, at least. This way, nobody who was invited stays away for long.</summary>
    private const int Together = 3;

    private static readonly PerGame<List<MarketStarNpcData>> npcRecord = new(static () => []);
    private static readonly PerGame<long> restEnd = new(static () => 0);

    private MarketStarNpcTask taskList = new();
    private bool isInit;

    /// <summary>Whether a star is on a visit.</summary>
    [Runtime] public bool curRuning;

    /// <summary>Raised when a new list of visits is planned.</summary>
    public event Action? OnStarNpcTaskReset;

    /// <summary>Raised when a star sets out.</summary>
    public event Action? OnStarNpcTaskTrigger;

    public static event Action? OnNpcUnlockedEvent;

    public static event Action? OnNpcUpgradeEvent;

    public static MarketStarNpcManager? Instance { get; private set; }

    /// <summary>Whether the star is in the hall, which puts everybody there in a good mood.</summary>
    public static bool isStarNpcInMarket { get; set; }

    /// <summary>End of the rest between two lists, by the server's clock; 0 for none.</summary>
    public static long coolDown2Time
    {
        get => restEnd.Value;
        private set => restEnd.Value = value;
    }

    public static bool isCoolingDown => coolDown2Time != 0;

    /// <summary>Whether no star has been served yet.</summary>
    public static bool IsFirstVisit => !MarketGuideManager.IsQuestCompleted(FirstVisitQuest);

    /// <summary>Seconds until the next star comes; 0 when one is here, or when the player has to invite somebody first.</summary>
    public float SecondsToVisit => curRuning || !KnowsAnybody() ? 0f
        : MarketConfManager.instance!.marketStarNpcs.Values.Where(static star => isNpcUnlocked(star.id)).Select(SecondsToVisitOf).DefaultIfEmpty().Min();

    /// <summary>Whether there is a star whom the player doesn't know yet but could invite now.</summary>
    public static bool CanMeetAnother => MarketConfManager.instance?.marketStarNpcs.Values.Any(CanInvite) == true;

    private static IEnumerable<int> Known => npcRecord.Value.Where(static star => star.unlock).Select(static star => star.id);

    /// <summary>Seconds until this star comes, or would come if invited now. That can take several lists, as each has room for only a few stars.</summary>
    public float SecondsToVisitOf(MarketStarNpcConf star)
    {
        if (!KnowsAnybody())
            return star.countDownValue;
        if (taskList.taskList.Find(visit => visit.NpcID == star.id && visit.TaskState <= StarNpcTaskState.PreRuning) is { } planned)
            return planned.leftSeconds;
        var toNextList = isCoolingDown
            ? Math.Max(0f, coolDown2Time - WQTime.ServerTimeUnix())
            : taskList.Expected.Select(static visit => visit.leftSeconds).DefaultIfEmpty().Max() + GlobalConfigSingleton.config.npcTaskListDelay;
        int[] known = [.. Known, star.id];
        var before = NextLists(known).TakeWhile(list => !list.Stars.Contains(star.id));
        return toNextList + before.Sum(list => LengthOf(list.Stars.Intersect(known))) + star.countDownValue;

        static int LengthOf(IEnumerable<int> stars) =>
            stars.Max(static id => MarketConfManager.instance!.marketStarNpcs[id].countDownValue) + GlobalConfigSingleton.config.npcTaskListDelay;
    }

    public override void Awake()
    {
        Instance = this;
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnWorldLoaded;
    }

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= OnWorldLoaded;

    public override void FixedUpdate()
    {
        if (isInit && LoadingScreen.IsGone)
            foreach (var visit in taskList.taskList)
                visit.OnApplicationFixedUpdate();
    }

    public override void Update()
    {
        if (!isInit || !LoadingScreen.IsGone || IsFunctionLocked())
            return;
        if (taskList.index == -1 && KnowsAnybody())
            toNextTask();
        if (curRuning)
            return;
        if (isCoolingDown)
        {
            var passed = WQTime.ServerTimeUnix() - coolDown2Time;
            if (passed <= 0)
                return;
            coolDown2Time = 0;
            toNextTask(passed);
        }
        if (taskList.index != -1)
            StepVisits();
    }

    public MarketStarNpcTask getTaskList() => taskList;

    public static bool isNpcUnlocked(int id) => Find(id)?.unlock == true;

    /// <summary>Whether the player has invited any star so far.</summary>
    public static bool KnowsAnybody()
    {
        foreach (var star in npcRecord.Value)
            if (star.unlock)
                return true;
        return false;
    }

    public static int getNpcLevel(int id) => Find(id)?.level ?? 0;

    /// <summary>How many hearts the player sees at a level of friendship. The first one is there before any gift.</summary>
    public static int HeartsAt(int level) => level + 1;

    public static int getNpcXp(int id) => Find(id)?.xp ?? 0;

    public static void setNpcUnlock(int id)
    {
        RecordOf(id).unlock = true;
        WQGameManager.RequestSaveUserBlob();
        MarketTools.Notice("starNpcUnlock", ToasterSeconds);
        OnNpcUnlockedEvent?.Invoke();
    }

    /// <summary>Counts one gift. It raises the friendship by one level at most; what is left over stays.</summary>
    public static int updateNpcLevel(int id)
    {
        var star = RecordOf(id);
        star.unlock = true;
        var conf = MarketConfManager.instance!.marketStarNpcs[id];
        if (star.level >= conf.maxLv)
            return star.level;
        star.xp += conf.upgradeGiveXpValue;
        var needed = conf.upgradeNeedXpValue;
        if (star.xp >= needed)
        {
            star.xp -= needed;
            star.level++;
            StarNpcIncommingShow.Show(conf, StarNews.Friendship);
        }
        WQGameManager.RequestSaveUserBlob();
        MarketTools.ShowMarketToaster(GameText.Of("starNpcUpgrade", conf.name), ToasterSeconds);
        OnNpcUpgradeEvent?.Invoke();
        return star.level;
    }

    /// <summary>Plans the next list that includes a star whom the player knows. False when there is none.</summary>
    /// <param name="passed">Seconds since the last rest ended. The player may have been away then.</param>
    public bool toNextTask(float passed = 0f)
    {
        var (index, stars) = NextLists([.. Known]).FirstOrDefault((-1, []));
        taskList = new MarketStarNpcTask { index = index, taskList = [.. stars.Select(id => new MarketStarNpcTaskItem(id, passed))] };
        if (index == -1)
            return false;
        WQGameManager.RequestSaveUserBlob();
        OnStarNpcTaskReset?.Invoke();
        return true;
    }

    /// <summary>Called when the hall has made way for a bigger one. A star who hadn't paid there yet comes again.</summary>
    public void ComeAgain()
    {
        foreach (var visit in taskList.taskList)
            if (visit.TaskState is > StarNpcTaskState.PreRuning and < StarNpcTaskState.Done)
                visit.TaskState = StarNpcTaskState.PreRuning;
    }

    /// <summary>Puts the goods of a star who left without paying back into the storehouse.</summary>
    public static void FallbackStarBuy(MarketSoldUnit unit)
    {
        QxLog.Info($"Star {unit.star} left without paying");
        if (MarketConfManager.instance!.GetGoodDataById(unit.sold_goods_Id) is { } goods)
            StoreHouseManager.addToStorage(goods, unit.sold_goods_Amound);
    }

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        taskList = new MarketStarNpcTask();
        npcRecord.Value.Clear();
        base.RestoreFromBlobData(membersAndValues);
        // Stars that this version doesn't know cannot come.
        taskList.taskList.RemoveAll(static visit => !MarketConfManager.instance!.marketStarNpcs.ContainsKey(visit.NpcID));
    }

    protected override void Exchange(SavedFields fields)
    {
        taskList.index = fields.Value("taskListIndex", taskList.index, -1);
        coolDown2Time = fields.WaitEnd("taskListCreateionT", coolDown2Time, GlobalConfigSingleton.config.npcTaskListDelay);
        fields.Records("MarketStarNpcTaskItem", taskList.taskList);
        fields.Records("npcRecord", npcRecord.Value, static (star, _) => $"{star.id}");
    }

    private static bool CanInvite(MarketStarNpcConf star) => star.isUnlockConditionAchieved
        && !isNpcUnlocked(star.id)
        && (star.free || InventoryHelper.CountOf(star.unlockNeedItemValue.itemID) >= star.unlockNeedItemValue.count);

    private static bool IsFunctionLocked() =>
        SuperMarketMgr.Instance.curPriseLevel < UnlockPraiseLevel || !MarketGuideManager.IsQuestCompleted(FeatureQuest);

    private void OnWorldLoaded() => isInit = true;

    private static MarketStarNpcData RecordOf(int id)
    {
        if (Find(id) is { } known)
            return known;
        var star = new MarketStarNpcData { id = id };
        npcRecord.Value.Add(star);
        return star;
    }

    private static MarketStarNpcData? Find(int id)
    {
        foreach (var star in npcRecord.Value)
            if (star.id == id)
                return star;
        return null;
    }

    /// <summary>The lists after the current one, for a player who knows these stars. Some also hold others, who come if they are invited in time.</summary>
    private IEnumerable<(int Index, IEnumerable<int> Stars)> NextLists(int[] known)
    {
        var rows = MarketConfManager.instance!.marketStarNpcTasks;
        var next = taskList.index + 1;
        return rows.Skip(next).Concat(rows.Take(next)).Where(row => row.npcIdList.Exists(known.Contains))
            .Select(row => (row.index, row.npcIdList.Union(known).Take(Math.Max(Together, row.npcIdList.Count))));
    }

    private void StepVisits()
    {
        var allDone = true;
        foreach (var visit in taskList.taskList)
        {
            if (visit.isUnlocked && visit.TaskState is > StarNpcTaskState.PreRuning and < StarNpcTaskState.Done)
                // The star disappeared with the last hall, or when the game was closed. Only the very first star comes again.
                visit.TaskState = visit.TaskState < StarNpcTaskState.PayItem && IsFirstVisit
                    ? StarNpcTaskState.PreRuning
                    : StarNpcTaskState.DoneFail;
            if (visit.isUnlocked && visit is { TaskState: StarNpcTaskState.PreRuning, pause: false })
            {
                // Stars don't come behind a window or while the player is on the farm, as the shelves may have sold out meanwhile.
                if (SuperMarket.Instance != null && MarketHud.showAllDoober && !Attention.IsCovered)
                    Begin(visit);
                return;
            }
            allDone &= !visit.pause && (!visit.isUnlocked || visit.TaskState >= StarNpcTaskState.Done);
        }
        if (allDone)
            coolDown2Time = WQTime.ServerTimeUnix() + GlobalConfigSingleton.config.npcTaskListDelay;
    }

    private void Begin(MarketStarNpcTaskItem visit)
    {
        var template = WQAssetManager.Load<MarketStarNpcBuyer>("supermarket/star");
        if (template == null)
        {
            visit.TaskState = StarNpcTaskState.DoneFail;
            return;
        }
        var star = SuperMarket.Instance!.GenNpc(template);
        try
        {
            star.Setup(visit);
            star.StartLogic();
        }
        catch (Exception e)
        {
            // One star that cannot come must not keep the others away.
            Log.Exception(e, $"Star {visit.NpcID}");
            visit.TaskState = StarNpcTaskState.DoneFail;
            DestroyNow(star.Owner);
            return;
        }
        curRuning = true;
        visit.TaskState = StarNpcTaskState.Running;
        OnStarNpcTaskTrigger?.Invoke();
        StarNpcIncommingShow.Show(visit.npcConfig, StarNews.Coming);
    }
}
