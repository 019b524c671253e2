namespace Shopvane;

/// <summary>Quests that follow each other.</summary>
public partial class WQQuestManager
{
    public static ProtoQuest? GetNextInQuestline(ProtoQuest quest) => quest.spawns?.Find(next => next.questLine == quest.questLine);

    /// <summary>Completes the rest of a line at once, with all rewards.</summary>
    public void CompleteQuestLine(ProtoQuest? first)
    {
        foreach (var quest in LineFrom(first))
        {
            if (quest.runtimeState == ProtoQuestState.Complete)
                continue;
            StartWithoutActions(quest);
            foreach (var task in quest.tasks)
                FastFinish(task);
            CompleteQuest(quest, shouldGrantRewards: true);
        }
    }

    /// <summary>Finishes the tasks of the rest of a line, so that its quests can be collected.</summary>
    public void CompleteTasksForQuestline(ProtoQuest? first)
    {
        foreach (var quest in LineFrom(first))
        {
            if (quest.runtimeState == ProtoQuestState.Complete)
                continue;
            StartWithoutActions(quest);
            foreach (var task in quest.tasks)
                AddProgress(task, task.amount, isFastFinish: true, ignoreRequirements: true);
        }
    }

    private void StartWithoutActions(ProtoQuest quest)
    {
        quest.onStartActions = quest.onCompleteActions = null;
        StartQuest(quest);
    }

    private static ProtoQuest[] LineFrom(ProtoQuest? first)
    {
        var line = new List<ProtoQuest>();
        // Data that leads in a circle must not make this an endless loop.
        for (var quest = first; quest != null && !line.Contains(quest); quest = GetNextInQuestline(quest))
            line.Add(quest);
        return [.. line];
    }

    private void LinkQuests()
    {
        foreach (var quest in _questData.Values)
            quest.spawns = [];
        foreach (var quest in _questData.Values)
            GetQuest(quest.spawnsFrom)?.spawns.Add(quest);
        foreach (var quest in _questData.Values)
        {
            quest.questLineRewards = [];
            quest.questLineIndex = 0;
            var seen = new HashSet<ProtoQuest> { quest };
            var before = GetQuest(quest.spawnsFrom);
            while (before?.questLine == quest.questLine && before != null && seen.Add(before))
            {
                quest.questLineIndex++;
                before = GetQuest(before.spawnsFrom);
            }
            quest.questLineCount = quest.questLineIndex + LineFrom(quest).Length;
        }
    }
}
