namespace Shopvane;

/// <summary>What quests count. A quest's tasks are found by what they listen for, so that an event of the game touches only those.</summary>
public partial class WQQuestManager
{
    /// <summary>What the player already has of something that tasks count.</summary>
    public delegate int TaskHistoryFunc(string? subtype, string? param);

    private static readonly int Types = Enum.GetValues<QuestTaskType>().Length;

    private readonly List<ProtoQuestTask>?[] _tasksByNotificationType = new List<ProtoQuestTask>?[Types];
    private readonly TaskHistoryFunc?[] _historyFuncs = new TaskHistoryFunc?[Types];

    public static bool CheckTask(ProtoQuestTask task) =>
        task.amount < 0 ? task.runtimeProgress <= task.amount : task.runtimeProgress >= task.amount;

    public static bool CheckQuest(ProtoQuest quest) => Array.TrueForAll(quest.tasks, CheckTask);

    /// <summary>Those of quests that listen, as they are now: progress may start and end quests while one walks through them.</summary>
    public ProtoQuestTask[] GetTasksByNotificationType(QuestTaskType type) => _tasksByNotificationType[(int)type] is { Count: > 0 } tasks ? [.. tasks] : [];

    /// <summary>A later function for the same type takes the place of an earlier one.</summary>
    public void RegisterHistoryCallback(QuestTaskType type, TaskHistoryFunc history) => _historyFuncs[(int)type] = history;

    /// <summary>Ends a task that the player bought.</summary>
    public void FastFinish(ProtoQuestTask task) => AddProgress(task, task.amount, true);

    /// <param name="isFastFinish">The player knows of it: no alert.</param>
    public void AddProgress(ProtoQuestTask task, int amount, bool isFastFinish = false, bool ignoreRequirements = false)
    {
        if (WQGameManager.VisitMode || GetQuest(task.quest) is not { } quest || !ignoreRequirements && !AreQuestRequirementsMet(quest))
            return;
        if (!task.history)
        {
            var missing = task.amount - task.runtimeProgress;
            amount = task.amount > 0 ? Math.Clamp(amount, 0, Math.Max(missing, 0)) : Math.Clamp(amount, Math.Min(missing, 0), 0);
        }
        if (amount == 0)
            return;
        var wasDone = CheckTask(task);
        task.runtimeProgress += amount;
        var isDone = CheckTask(task);
        if (task.amount > 0 && task.runtimeProgress > task.amount)
            task.runtimeProgress = task.amount;
        if (wasDone && isDone)
            return;
        if (isDone)
        {
            WQEngineNotifications.RaiseQuestTaskCompleteEvent(quest, task);
            if (!isFastFinish)
                AddAlert(quest, FINISHED_TASK_ALERT_CATEGORY);
        }
        _dirty.Add(quest);
        if (Math.Sign(amount) == Math.Sign(task.amount))
            PostQuestEvent(quest.id, WQQuestEventType.PROGRESS);
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>A task that counts history begins with what the player already has.</summary>
    public void CheckTaskHistory(ProtoQuestTask task)
    {
        if (task.history && _historyFuncs[(int)task.type] is { } history)
            task.runtimeProgress = history(task.subtype, task.param);
    }

    private void AddTask(ProtoQuestTask task) => (_tasksByNotificationType[(int)task.type] ??= []).Add(task);

    private void RemoveTask(ProtoQuestTask task) => _tasksByNotificationType[(int)task.type]?.Remove(task);

    private void FillTimeUpTasks(ProtoQuest quest)
    {
        foreach (var task in quest.tasks)
            if (task.type == QuestTaskType.CompleteWhenTimeIsUp)
                AddProgress(task, task.amount, false, true);
    }
}
