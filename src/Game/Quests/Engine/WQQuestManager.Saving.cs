namespace Shopvane;

public partial class WQQuestManager
{
    /// <summary>Saved with a completed quest: how many actions of its end are still to come, such as words that wait until the player is on the farm.</summary>
    private const string StillToCome = "e";

    /// <summary>Whether the saved game had quests.</summary>
    private bool loadedFromUserBlob;

    public BlobSaveDictionary GetBlobDataToSave()
    {
        var (states, progress) = (new BlobSaveDictionary(), new BlobSaveDictionary());
        foreach (var quest in _questData.Values)
        {
            var state = new BlobSaveDictionary
            {
                { "s", (int)quest.runtimeState },
                { "t", quest.runtimeStartTime },
                { "v", quest.visibleTime },
            };
            if (quest.runtimeState == ProtoQuestState.Complete && WQActionManager.Instance?.CountRemaining(quest.id) is > 0 and var remaining)
                state.Add(StillToCome, remaining);
            states.Add(quest.id, state);
            foreach (var task in quest.tasks)
                if (progress.Contains(task.id ?? ""))
                    QxLog.Info($"The task {task.id} exists twice");
                else
                    progress.Add(task.id ?? "", task.runtimeProgress);
        }
        return new BlobSaveDictionary
        {
            { "svq", new BlobSaveList(_sortedVisibleQuests.Select(static quest => quest.id).GetEnumerator()) },
            { "st", states },
            { "tp", progress },
        };
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        _sortedVisibleQuests.Clear();
        foreach (var id in (membersAndValues.GetValueOrDefault("svq") as List<object?> ?? []).OfType<string>().Distinct())
            if (GetQuest(id) is { } quest)
                _sortedVisibleQuests.Add(quest);
        var progress = membersAndValues.GetValueOrDefault("tp") as OrderedMap ?? [];
        foreach (var (id, state) in membersAndValues.GetValueOrDefault("st") as OrderedMap ?? [])
            if (GetQuest(id) is { } quest)
                Restore(quest, state as OrderedMap ?? [], progress);
        loadedFromUserBlob = true;
        WQEngineNotifications.RaiseQuestsLoaded();
    }

    private void Restore(ProtoQuest quest, OrderedMap state, OrderedMap progress)
    {
        quest.runtimeState = Number(state, "s") is var saved and >= 0 and <= (int)ProtoQuestState.Complete ? (ProtoQuestState)saved : ProtoQuestState.Idle;
        quest.runtimeStartTime = Number(state, "t");
        quest.visibleTime = Number(state, "v");
        foreach (var task in quest.tasks)
            task.runtimeProgress = (int)Math.Clamp(Number(progress, task.id ?? ""), int.MinValue, int.MaxValue);
        if (quest.runtimeState == ProtoQuestState.Complete)
            WQActionManager.Instance?.Execute(quest.onCompleteActions?.TakeLast((int)Number(state, StillToCome)).ToArray(), quest.id);
        if (quest.runtimeState != ProtoQuestState.Active)
            return;
        if (WQActionManager.Instance != null && QuestAssistTools.NeedRestart(quest))
        {
            RunStartActions(quest);
            if (quest.IsFTUE())
                FTUEManager.Latest = quest;
        }
        if (!_sortedVisibleQuests.Contains(quest))
            _sortedVisibleQuests.Add(quest);
    }

    /// <summary>Reads a saved number. A damaged one counts as 0, so that it costs one quest and not all of them.</summary>
    private static long Number(OrderedMap values, string key)
    {
        try
        {
            return QXUtil.GetOrDefault(values, key, 0L);
        }
        catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException)
        {
            return 0L;
        }
    }
}
