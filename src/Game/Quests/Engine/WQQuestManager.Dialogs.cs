namespace Shopvane;

/// <summary>One dialog for each state of a quest, and what follows when it closes.</summary>
public partial class WQQuestManager
{
    /// <summary>Each quest queues each kind of dialog once a run.</summary>
    private readonly HashSet<(string Quest, WQQuestDialogType Type)> _queued = [];

    /// <summary>For dialogs that the game raises by itself: they wait until the player leaves the screen alone.</summary>
    public void QueueDialog(ProtoQuest quest, WQSpecialEventPriority priority, WQQuestDialogType questDialogType)
    {
        if (!_queued.Add((quest.id, questDialogType)))
            return;
        UpdateVisibility(quest);
        PrioritizeQuest(quest);
        var news = questDialogType switch
        {
            WQQuestDialogType.INTRO => WQQuestEventType.INTRO,
            WQQuestDialogType.ACTIVE => WQQuestEventType.ACTIVE,
            WQQuestDialogType.EXPIRING => WQQuestEventType.EXPIRING,
            WQQuestDialogType.COMPLETE => WQQuestEventType.COMPLETE,
            WQQuestDialogType.EXPIRED => WQQuestEventType.EXPIRED,
            _ => WQQuestEventType.NONE,
        };
        PostQuestEvent(quest.id, news);
        // What shows nothing needs no turn.
        if (WQSpecialEventManager.Instance is { } events && !string.IsNullOrEmpty(TemplateOf(quest, questDialogType)))
            events.Add(quest.id + questDialogType, priority, quest.questLineIndex, IsStillNews, () => ShowDialog(quest, null));
        // Whose end has no words goes on as it is: what it shows otherwise would open over what the player does.
        else if (questDialogType != WQQuestDialogType.EXPIRING)
            ShowDialog(quest, null);

        WQSpecialEventDoubleCheckResult IsStillNews() =>
            _questEvents.GetValueOrDefault(quest.id, WQQuestEventType.NONE) == news
                ? WQSpecialEventDoubleCheckResult.VALID
                : WQSpecialEventDoubleCheckResult.INVALID_DROP;
    }

    public void ShowDialog(string id, Action? callback) => ShowDialog(GetQuest(id), callback);

    /// <summary>Leads the player through what the quest has to tell now, and then calls back.</summary>
    public void ShowDialog(ProtoQuest? quest, Action? callback)
    {
        if (quest == null)
        {
            callback?.Invoke();
            return;
        }
        var isNew = WQAlertManager.Instance is { } alerts && alerts.AlertExistsForIdAndCategory(quest.id, NEW_QUEST_ALERT_CATEGORY);
        WQAlertManager.RemoveAlertById(quest.id);
        if (quest.runtimeState == ProtoQuestState.Active)
            ShowActive(quest, isNew, callback);
        else if (quest.runtimeState == ProtoQuestState.Idle && quest.runtimeStartTime == 0 && AreQuestRequirementsMet(quest))
            ShowDialog(quest, WQQuestDialogType.INTRO, () =>
            {
                // The engine may have started it while the player read.
                if (quest.runtimeState == ProtoQuestState.Idle)
                    StartQuest(quest);
                // On a visit none starts.
                if (quest.runtimeState == ProtoQuestState.Idle)
                    callback?.Invoke();
                else
                    ShowDialog(quest, callback);
            });
        else
            callback?.Invoke();
    }

    /// <summary>Collects a quest that is done, from a list which shows the next of its line by itself.</summary>
    public void Collect(ProtoQuest quest) => ShowDialog(quest, WQQuestDialogType.COMPLETE, () =>
    {
        if (quest.runtimeState == ProtoQuestState.Active)
            CompleteQuest(quest, true);
    });

    /// <summary>Shows the player the way to a task; a quest without one tells of itself.</summary>
    public void Lead(ProtoQuest quest, ProtoQuestTask task)
    {
        if (quest.runtimeState == ProtoQuestState.Idle)
            StartQuest(quest);
        if (quest.runtimeState == ProtoQuestState.Active && QuestHelp.Lead(task))
            WQAlertManager.RemoveAlertById(quest.id);
        else
            ShowDialog(quest, null);
    }

    public void ShowDialog(ProtoQuest quest, WQQuestDialogType dialogType, Action? callback)
    {
        PostQuestEvent(quest.id, WQQuestEventType.NONE);
        if ((dialogType != WQQuestDialogType.INTRO || quest.showIntroDialog) && GetOrInstantiateDialog(quest, dialogType) is { } dialog)
            dialog.Setup(quest, dialogType, callback);
        else
            callback?.Invoke();
    }

    public static WQQuestDialog? GetOrInstantiateDialog(ProtoQuest quest, WQQuestDialogType dialogType) =>
        GetOrInstantiateDialog(TemplateOf(quest, dialogType));

    /// <summary>The open dialog of that kind, else a new one.</summary>
    public static WQQuestDialog? GetOrInstantiateDialog(string? name)
    {
        if (string.IsNullOrEmpty(name) || WQUIManager.Instance is not { } ui || WQAssetManager.Load<WQDialog>(name) is not { } template)
            return null;
        if (Array.Find(ui.GetOpenDialogs(), open => open.dialogIdentifier == template.dialogIdentifier && !open.IsClosing) is { } open)
            return open.Get<WQQuestDialog>();
        return template.Get<WQQuestDialog>() == null ? null : ui.OpenDialog(template)?.Get<WQQuestDialog>();
    }

    private static string? TemplateOf(ProtoQuest quest, WQQuestDialogType dialogType) => dialogType switch
    {
        WQQuestDialogType.ACTIVE => quest.progressDialog,
        WQQuestDialogType.EXPIRING => quest.expiringDialog,
        WQQuestDialogType.COMPLETE => quest.completeDialog,
        WQQuestDialogType.EXPIRED => quest.expiredDialog,
        _ => quest.introDialog,
    };

    private void ShowActive(ProtoQuest quest, bool isNew, Action? callback)
    {
        if (CheckQuest(quest))
            ShowDialog(quest, WQQuestDialogType.COMPLETE, () => CompleteAndGoOn(quest, callback));
        else if (quest.expired())
            ShowDialog(quest, WQQuestDialogType.EXPIRED, callback);
        else if (quest.almostExpired())
            ShowDialog(quest, WQQuestDialogType.EXPIRING, () =>
            {
                ShowDialog(quest, WQQuestDialogType.ACTIVE, null);
                callback?.Invoke();
            });
        else if (!AreQuestRequirementsMet(quest))
            callback?.Invoke();
        else if (quest.showIntroDialog && isNew)
            ShowDialog(quest, WQQuestDialogType.INTRO, () => ShowDialog(quest, callback));
        else
            ShowDialog(quest, WQQuestDialogType.ACTIVE, () =>
            {
                if (CheckQuest(quest))
                    ShowDialog(quest, callback);
                else
                    callback?.Invoke();
            });
    }

    /// <summary>A quest pays once, however often its dialog closes. A new level has its own celebration: the line waits for it.</summary>
    private void CompleteAndGoOn(ProtoQuest quest, Action? callback)
    {
        if (quest.runtimeState != ProtoQuestState.Active)
        {
            callback?.Invoke();
            return;
        }
        var level = InventoryHelper.CountOf("level");
        CompleteQuest(quest, true);
        var next = GetNextInQuestline(quest);
        if (level == InventoryHelper.CountOf("level") && AreQuestRequirementsMet(next))
            ShowDialog(next, callback);
        else
            callback?.Invoke();
    }
}
