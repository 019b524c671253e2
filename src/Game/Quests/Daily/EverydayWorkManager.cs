namespace Shopvane;

/// <summary>
/// Daily work: a little of everything, each kind counted up to its limit. It brings points,
/// and points open chests. A new day begins with the first question about it after midnight.
/// </summary>
public class EverydayWorkManager : SavedComponent
{
    /// <summary>The prefix of the events by which quests hear of daily work; the number of the work follows.</summary>
    public const string QuestEvent = "Work_";

    private EverydayWorkData? day;

    /// <summary>Raised when work was done, or a new day has begun.</summary>
    public static event Action? OnWorkItemDoneEvent;

    /// <summary>Raised when a chest was opened.</summary>
    public static event Action? OnWorkRewardGetEvent;

    public static EverydayWorkManager? Instance { get; private set; }

    private static EverydayWorkConfigManager Config => EverydayWorkConfigManager.instance;

    private EverydayWorkData Today
    {
        get
        {
            var date = WQTime.getServerTime().Date;
            if (day?.data >= date)
            {
                // A clock that was set back begins no new day. The date moves with it, so that tomorrow begins one.
                day.data = date;
                return day;
            }
            // Nobody loses a chest because midnight came before it was opened.
            List<string> left = day is null ? [] : [.. day.left, .. Config.workReward.Where(day.CanClaim).Select(static reward => $"{reward.id}")];
            day = new EverydayWorkData { data = date, left = left };
            OnWorkItemDoneEvent?.Invoke();
            return day;
        }
    }

    /// <summary>What is in the chests that were reached on earlier days but not opened.</summary>
    public List<Currency.Item> Left =>
    [
        .. Currency.Sum(Today.left.Select(static id => Config.workReward.FirstOrDefault(reward => $"{reward.id}" == id)).OfType<EverydayWorkReward>()
            .Select(static reward => new Currency.Item { key = reward.rewardItem, amount = reward.Amount })),
    ];

    public override void Attached() => Instance = this;

    public override void Start()
    {
        WQEngineNotifications.FastFinish += OnFastFinish;
        WQGameNotifications.AdventureEvent += OnAdventure;
        WQGameNotifications.TradingBuyItem += OnTradingBuyItem;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.FastFinish -= OnFastFinish;
        WQGameNotifications.AdventureEvent -= OnAdventure;
        WQGameNotifications.TradingBuyItem -= OnTradingBuyItem;
    }

    /// <summary>Counts one completion of a daily work, for quests too.</summary>
    public static void RaiseWorkTaskDone(EverydayWorkType type)
    {
        QuestHooks.RaiseGenericQuestEvent(QuestEvent + (int)type);
        if (Instance != null)
            Instance.Count(type);
    }

    /// <summary>The daily work that a quest's task counts, by the name of its event; null if it counts something else.</summary>
    public static EverydayWorkType? WorkOf(string? questEvent) =>
        questEvent?.StartsWith(QuestEvent, StringComparison.Ordinal) == true && int.TryParse(questEvent.AsSpan(QuestEvent.Length), out var work)
            ? (EverydayWorkType)work
            : null;

    public int getTaskDoneTimes(int id) => Today.tasks[id];

    public int getPoint() => Today.point;

    /// <summary>Today's points as a part of what the last chest needs, so 1 opens it.</summary>
    public float getNormalizedPoint() => Config.workRewardMaxPoint > 0 ? (float)Today.point / Config.workRewardMaxPoint : 0f;

    public bool isWorkRewardGet(int id) => Today.claimed.Contains(id);

    public bool isCanRewardGet() => Config.workReward.Any(Today.CanClaim);

    public bool isCanRewardGet(EverydayWorkReward reward) => Today.CanClaim(reward);

    /// <summary>Marks a chest as opened. False when it can't be opened yet, or was opened before: then nothing may be paid.</summary>
    public bool SetWrokRewardGet(EverydayWorkReward reward)
    {
        if (!Today.CanClaim(reward))
            return false;
        Today.claimed.Add(reward.id);
        WQGameManager.RequestSaveUserBlob();
        OnWorkRewardGetEvent?.Invoke();
        return true;
    }

    /// <summary>Opens the chests of earlier days.</summary>
    /// <param name="from">Where their contents begin to fly.</param>
    public void OpenLeft(Vector3 from)
    {
        var contents = Left;
        Today.left = [];
        Prizes.Give(contents, "DailyWork", from);
        WQEngineNotifications.RaiseSound("sndCollectTreasure");
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Counts a visit to a friend, once a day for each.</summary>
    public void OnVisitNeighborHome(string uid)
    {
        if (Today.visitList.Contains(uid))
            return;
        Today.visitList.Add(uid);
        RaiseWorkTaskDone(EverydayWorkType.好友);
    }

    /// <summary>Forgets today's work. The next access begins a new day.</summary>
    public void ClearData() => day = null;

    public override void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        day = new EverydayWorkData();
        base.RestoreFromBlobData(membersAndValues);
        OnWorkItemDoneEvent?.Invoke();
    }

    protected override void Exchange(SavedFields fields) => (fields.IsReading ? day! : Today).Exchange(fields);

    private static void OnFastFinish(string itemId, string finishCurrency)
    {
        if (itemId == "Mine_01" && finishCurrency == "farmscene")
            RaiseWorkTaskDone(EverydayWorkType.挖矿);
    }

    private static void OnAdventure(string site, string step, List<string> heroes, Dictionary<string, int> rewards, string sound)
    {
        if (step == "started")
            RaiseWorkTaskDone(EverydayWorkType.超级寻宝家);
    }

    private static void OnTradingBuyItem(string tab, string itemId) => RaiseWorkTaskDone(EverydayWorkType.摊位大亨);

    private void Count(EverydayWorkType type)
    {
        if (Config.workConfig.FirstOrDefault(work => work.id == (int)type) is not { } work || Today.tasks[work.id] >= work.times)
            return;
        Today.tasks[work.id]++;
        Today.point += work.point;
        WQGameManager.RequestSaveUserBlob();
        OnWorkItemDoneEvent?.Invoke();
    }
}
