namespace Shopvane;

/// <summary>
/// Runs the quests of the design data: starts them when their requirements and time windows hold, listens for what they count, and
/// tells the rest of the game how they are doing. The records carry their own state. On a visit everything stands still.
/// </summary>
public partial class WQQuestManager : Component, IUserBlobCallbacks2
{
    public const string NEW_QUEST_ALERT_CATEGORY = "newQuest";
    public const string FINISHED_TASK_ALERT_CATEGORY = "questTaskComplete";

    public delegate void RewardGrantHandler(ProtoQuest quest, ProtoQuestReward[] rewards);

    /// <summary>Quests that are complete as soon as they start.</summary>
    private static readonly string[] DoneAtOnce = ["FTUE_PHASE1_05", "FTUE_PHASE2_03_V2"];

    private readonly HashSet<ProtoQuest> _listeningQuests = [];
    private readonly HashSet<string> _broken = [];
    private Dictionary<string, ProtoQuest> _questData = [];
    private HashSet<ProtoQuest> _dirty = [], _processing = [];

    /// <summary>Raised when a quest is complete, with what it pays.</summary>
    public static event RewardGrantHandler? RewardGrant;

    public static WQQuestManager? Instance { get; private set; }

    /// <summary>The quest whose start actions began last.</summary>
    public ProtoQuest? runningQuest { get; private set; }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        _questData = WQProtoDatabase.GetDataByType<ProtoQuest>() ?? [];
        LinkQuests();
        WQEngineNotifications.RaiseQuestHooks();
        WQEngineNotifications.GameDidLoad += OnGameDidLoad;
        WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;
        WQGameManager.ComesHome += OnComesHome;
        WQGameManager.OldQuestsFound += TakeOldQuests;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.GameDidLoad -= OnGameDidLoad;
        WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;
        WQGameManager.ComesHome -= OnComesHome;
        WQGameManager.OldQuestsFound -= TakeOldQuests;
    }

    public override void Update()
    {
        if (WQGameManager.VisitMode || _dirty.Count == 0)
            return;
        // A quest that ends here makes others dirty: they have their turn in the next frame.
        (_dirty, _processing) = (_processing, _dirty);
        foreach (var quest in _processing)
            ProcessSafely(quest, fromSweep: false);
        _processing.Clear();
    }

    public ProtoQuest? GetQuest(string? id) => _questData.GetValueOrDefault(id ?? "");

    public ProtoQuestState GetState(string? id) => GetQuest(id)?.runtimeState ?? ProtoQuestState.Idle;

    public long GetStartTime(string? id) => GetQuest(id)?.runtimeStartTime ?? 0;

    /// <summary>The share of tasks that are done.</summary>
    public float GetProgress(string? id) => GetQuest(id) switch
    {
        null => 0f,
        { runtimeState: ProtoQuestState.Complete } or { tasks.Length: 0 } => 1f,
        { tasks: var tasks } => (float)tasks.Count(CheckTask) / tasks.Length,
    };

    public bool AreQuestRequirementsMet(ProtoQuest? quest) =>
        quest != null
        && (string.IsNullOrEmpty(quest.spawnsFrom) || GetQuest(quest.spawnsFrom) is { runtimeState: ProtoQuestState.Complete })
        && quest.requirements.EvaluateOrDefault(true)
        && quest.timeValid();

    /// <summary>Starts a quest from the beginning, even if it has run before.</summary>
    public void StartQuest(ProtoQuest quest)
    {
        if (DoneAtOnce.Contains(quest.id))
        {
            CompleteQuest(quest, shouldGrantRewards: true);
            return;
        }
        FTUEManager.Latest = quest;
        if (WQGameManager.VisitMode)
            return;
        quest.runtimeStartTime = WQTime.CurrentUnix();
        AddQuest(quest);
        foreach (var task in quest.tasks)
        {
            task.runtimeProgress = 0;
            CheckTaskHistory(task);
        }
        SetState(quest, ProtoQuestState.Active);
        WQActionManager.Instance?.RemoveSequence(quest.onStartActionSequence);
        RunStartActions(quest);
        PostQuestEvent(quest.id, WQQuestEventType.ACTIVE);
    }

    /// <summary>Runs the actions of a quest's start. They run again if the game was closed meanwhile.</summary>
    public void RunStartActions(ProtoQuest quest)
    {
        if (WQActionManager.Instance is not { } actions || actions.HasActiveSequence(quest.onStartActionSequence))
            return;
        runningQuest = quest;
        var sequence = actions.Execute(quest.onStartActions, quest.id);
        // The first steps may have ended the quest already.
        if (quest.runtimeState == ProtoQuestState.Active)
            quest.onStartActionSequence = sequence;
        else
            actions.RemoveSequence(sequence);
    }

    public void CompleteQuest(ProtoQuest quest, bool shouldGrantRewards)
    {
        WQAlertManager.RemoveAlertById(quest.id);
        if (WQActionManager.Instance is { } actions)
        {
            var sequence = quest.onStartActionSequence;
            quest.onStartActionSequence = null;
            actions.RemoveSequence(sequence);
            actions.Execute(quest.onCompleteActions, quest.id);
        }
        SetState(quest, ProtoQuestState.Complete);
        RemoveQuest(quest);
        quest.runtimeStartTime = 0;
        _dirty.UnionWith(quest.spawns ?? []);
        WQSpecialEventManager.Instance?.ResetPriority(WQSpecialEventPriority.NEW_QUEST);
        if (shouldGrantRewards)
            RewardGrant?.Invoke(quest, quest.rewards);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>An expired quest leaves the player's list.</summary>
    public void RemoveExpiredQuest(ProtoQuest quest)
    {
        _sortedVisibleQuests.Remove(quest);
        _visibleQuests.Remove(quest);
        quest.visibleTime = 0;
        RemoveQuest(quest);
        SetState(quest, ProtoQuestState.Idle);
        WQAlertManager.RemoveAlertById(quest.id);
        WQEngineNotifications.RaiseQuestVisible(quest.id, false);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Resets a quest as if it had never been started.</summary>
    public static void ResetQuest(ProtoQuest quest)
    {
        quest.runtimeState = ProtoQuestState.Idle;
        quest.runtimeStartTime = quest.visibleTime = 0;
        foreach (var task in quest.tasks)
            task.runtimeProgress = 0;
        WQGameManager.RequestSaveUserBlob();
    }

    private void SetState(ProtoQuest quest, ProtoQuestState state)
    {
        quest.runtimeState = state;
        UpdateVisibility(quest);
        WQGameManager.RequestSaveUserBlob();
    }

    private void AddQuest(ProtoQuest? quest)
    {
        if (quest == null || !_listeningQuests.Add(quest))
            return;
        foreach (var task in quest.tasks)
            AddTask(task);
        WQEngineNotifications.RaiseQuestEvent(quest.id, WQQuestEventType.ADDED);
    }

    private void RemoveQuest(ProtoQuest quest)
    {
        if (!_listeningQuests.Remove(quest))
            return;
        foreach (var task in quest.tasks)
            RemoveTask(task);
    }

    private void OnGameDidLoad()
    {
        if (WQGameManager.VisitMode)
            return;
        if (!loadedFromUserBlob)
        {
            ProcessAllQuests();
            WQEngineNotifications.RaiseQuestsLoaded();
        }
        foreach (var quest in _sortedVisibleQuests.ToArray())
        {
            _visibleQuests.Add(quest);
            AddQuest(quest);
            UpdateVisibility(quest);
        }
        StartRoutine(SurfaceQuests());
    }

    /// <summary>What tasks count on the farm can only be found once the farm is loaded.</summary>
    private void OnEntitiesLoaded()
    {
        if (WQGameManager.VisitMode)
            return;
        foreach (var task in _sortedVisibleQuests.SelectMany(static quest => quest.tasks))
            if (task.type is QuestTaskType.GenericEvent
                or QuestTaskType.LandExpansion
                or QuestTaskType.JoinAlliance
                or QuestTaskType.BuildingConstructionComplete
                or QuestTaskType.EntityMove
                or QuestTaskType.ResourceChanged)
                CheckTaskHistory(task);
    }
}
