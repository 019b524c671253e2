namespace Shopvane;

/// <summary>A quest's dialogs, one for each of its states, and what follows when they close.</summary>
public partial class WQQuestManager
{
    /// <summary>What has been queued: each quest queues each kind of dialog once while the game runs.</summary>
    private readonly HashSet<(string Quest, WQQuestDialogType Type)> _queued = [];

    /// <summary>Queues a dialog that the game opens by itself. It waits until the player leaves the screen alone.</summary>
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
        // Without a template there is nothing to show, and no need to wait.
        if (WQSpecialEventManager.Instance is { } events && !string.IsNullOrEmpty(TemplateOf(quest, questDialogType)))
            events.Add(quest.id + questDialogType, priority, quest.questLineIndex, IsStillNews, () => ShowDialog(quest, null));
        // The quest goes on at once. One that is about to expire doesn't: its progress dialog would open over what the player does.
        else if (questDialogType != WQQuestDialogType.EXPIRING)
            ShowDialog(quest, null);

        WQSpecialEventDoubleCheckResult IsStillNews() =>
            _questEvents.GetValueOrDefault(quest.id, WQQuestEventType.NONE) == news
                ? WQSpecialEventDoubleCheckResult.VALID
                : WQSpecialEventDoubleCheckResult.INVALID_DROP;
    }

    public void ShowDialog(string id, Action? callback) => ShowDialog(GetQuest(id), callback);

    /// <summary>Shows the player what the quest has to tell now, one dialog after another, and then calls back.</summary>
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
                // The quest may have been started while the player read.
                if (quest.runtimeState == ProtoQuestState.Idle)
                    StartQuest(quest);
                // During a visit no quest starts.
                if (quest.runtimeState == ProtoQuestState.Idle)
                    callback?.Invoke();
                else
                    ShowDialog(quest, callback);
            });
        else
            callback?.Invoke();
    }

    /// <summary>Pays for a quest that is done, and shows what the player got. The list that calls this shows the next quest of the line by itself.</summary>
    public void Collect(ProtoQuest quest)
    {
        if (quest.runtimeState != ProtoQuestState.Active)
            return;
        // The dialog comes first: a new level would change the amounts that it shows.
        ShowDialog(quest, WQQuestDialogType.COMPLETE, null);
        CompleteQuest(quest, shouldGrantRewards: true);
    }

    /// <summary>Leads the player to where a task is done. If the task has no such place, the quest's dialog opens.</summary>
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

    /// <summary>
    /// Completes a quest and shows the next one of its line. However often the dialog closes,
    /// the quest pays once. If it brought a new level, the next quest waits for the celebration.
    /// </summary>
    private void CompleteAndGoOn(ProtoQuest quest, Action? callback)
    {
        if (quest.runtimeState != ProtoQuestState.Active)
        {
            callback?.Invoke();
            return;
        }
        var level = InventoryHelper.CountOf("level");
        CompleteQuest(quest, shouldGrantRewards: true);
        var next = GetNextInQuestline(quest);
        if (level == InventoryHelper.CountOf("level") && AreQuestRequirementsMet(next))
            ShowDialog(next, callback);
        else
            callback?.Invoke();
    }
}
