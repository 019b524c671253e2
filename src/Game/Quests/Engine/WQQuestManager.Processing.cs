namespace Shopvane;

/// <summary>Which quests start, rest, expire or are done, and which of them the player sees.</summary>
public partial class WQQuestManager
{
    private readonly List<ProtoQuest> _sortedVisibleQuests = [];
    private readonly HashSet<ProtoQuest> _visibleQuests = [];
    private readonly Dictionary<string, WQQuestEventType> _questEvents = [];

    /// <summary>The quests in the quest log, the newest first.</summary>
    public List<ProtoQuest> GetVisibleQuests() => _sortedVisibleQuests.FindAll(static quest => quest.visible);

    /// <summary>The latest event of each quest, until a dialog has told the player of it.</summary>
    public Dictionary<string, WQQuestEventType> GetQuestEvents() => new(_questEvents);

    public void ProcessQuest(ProtoQuest quest) => ProcessQuest(quest, fromSweep: false);

    /// <param name="fromSweep">Whether the endless round asks. It only starts quests that may spawn at any time.</param>
    public void ProcessQuest(ProtoQuest quest, bool fromSweep)
    {
        if (WQGameManager.VisitMode || quest.runtimeState == ProtoQuestState.Complete)
            return;
        if (quest.runtimeState == ProtoQuestState.Active)
        {
            ProcessActive(quest);
            return;
        }
        if (!AreQuestRequirementsMet(quest))
            return;
        if (quest.runtimeStartTime != 0)
        {
            // The quest was paused while its requirements didn't hold.
            AddQuest(quest);
            SetState(quest, ProtoQuestState.Active);
        }
        else if (quest.autoStart && (quest.autoSpawn || !fromSweep))
        {
            // The alert comes first, so that the quest counts as new for everyone who hears of the start.
            AddAlert(quest, NEW_QUEST_ALERT_CATEGORY);
            StartQuest(quest);
        }
    }

    public void ProcessAllQuests()
    {
        foreach (var quest in _questData.Values.ToArray())
            ProcessSafely(quest, fromSweep: false);
    }

    /// <summary>Whether the quest runs, or would start if it were processed.</summary>
    public bool CheckProcessQuest(ProtoQuest quest, bool fromSweep) => !WQGameManager.VisitMode && quest.runtimeState switch
    {
        ProtoQuestState.Active => true,
        ProtoQuestState.Idle => quest is { runtimeStartTime: 0, autoStart: true } && (quest.autoSpawn || !fromSweep) && AreQuestRequirementsMet(quest),
        _ => false,
    };

    /// <summary>Whether a quest of the first-time tutorial runs or would start.</summary>
    public bool CheckAllQuests()
    {
        foreach (var quest in _questData.Values)
            if (quest.IsFTUE() && CheckProcessQuest(quest, fromSweep: false))
                return true;
        return false;
    }

    /// <summary>Moves a quest to the front of the player's list.</summary>
    public void PrioritizeQuest(ProtoQuest quest)
    {
        if (!_visibleQuests.Contains(quest))
            return;
        _sortedVisibleQuests.Remove(quest);
        _sortedVisibleQuests.Insert(0, quest);
        WQGameManager.RequestSaveUserBlob();
    }

    public void PostQuestEvent(string id, WQQuestEventType type)
    {
        if (type == WQQuestEventType.NONE)
            _questEvents.Remove(id);
        else
            _questEvents[id] = type;
        WQEngineNotifications.RaiseQuestEvent(id, type);
    }

    public static void AddAlert(ProtoQuest? quest, string category)
    {
        if (quest is { visible: true })
            WQAlertManager.AddAlert(quest.id, category);
    }

    private void ProcessActive(ProtoQuest quest)
    {
        if (!CheckQuest(quest) && quest.finished())
            FillTimeUpTasks(quest);
        if (CheckQuest(quest))
        {
            if (quest.autoComplete)
                QueueDialog(quest, WQSpecialEventPriority.COMPLETE_QUEST, WQQuestDialogType.COMPLETE);
        }
        else if (quest.expired())
            QueueDialog(quest, WQSpecialEventPriority.EXPIRED_QUEST, WQQuestDialogType.EXPIRED);
        else if (quest.almostExpired())
            QueueDialog(quest, WQSpecialEventPriority.EXPIRING_QUEST, WQQuestDialogType.EXPIRING);
        else if (!AreQuestRequirementsMet(quest))
        {
            RemoveQuest(quest);
            SetState(quest, ProtoQuestState.Idle);
        }
    }

    /// <summary>Processes 60 quests a second, round after round, as long as the game runs.</summary>
    private IEnumerator SurfaceQuests()
    {
        while (true)
        {
            var due = 0;
            foreach (var quest in _questData.Values.ToArray())
            {
                for (; due == 0; due = Clock.Sixtieths)
                    yield return null;
                due--;
                ProcessSafely(quest, fromSweep: true);
            }
            yield return null;
        }
    }

    /// <summary>A mistake in the data of a quest stops that quest alone, and is logged once.</summary>
    private void ProcessSafely(ProtoQuest quest, bool fromSweep)
    {
        try
        {
            ProcessQuest(quest, fromSweep);
        }
        catch (Exception e)
        {
            if (_broken.Add(quest.id))
                Log.Exception(e, $"Quest {quest.id}");
        }
    }

    private void UpdateVisibility(ProtoQuest quest)
    {
        var isShown = quest.runtimeState switch
        {
            ProtoQuestState.Active => true,
            ProtoQuestState.Idle => quest.visible && AreQuestRequirementsMet(quest),
            _ => false,
        };
        if (isShown == _visibleQuests.Contains(quest))
            return;
        if (isShown)
        {
            if (!_sortedVisibleQuests.Contains(quest))
                _sortedVisibleQuests.Insert(0, quest);
            _visibleQuests.Add(quest);
            quest.visibleTime = WQTime.CurrentUnix();
        }
        else
        {
            _sortedVisibleQuests.Remove(quest);
            _visibleQuests.Remove(quest);
            quest.visibleTime = 0;
            WQAlertManager.RemoveAlertById(quest.id);
        }
        WQEngineNotifications.RaiseQuestVisible(quest.id, isShown);
        WQGameManager.RequestSaveUserBlob();
    }
}
