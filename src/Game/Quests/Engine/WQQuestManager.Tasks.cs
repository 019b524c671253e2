namespace Shopvane;

/// <summary>
/// The tasks of quests, and how they count. They are listed by what they listen for, so that an event only touches the tasks that it concerns.
/// </summary>
public partial class WQQuestManager
{
    /// <summary>Tells how much the player already has of what a task counts.</summary>
    public delegate int TaskHistoryFunc(string? subtype, string? param);

    private static readonly int Types = Enum.GetValues<QuestTaskType>().Length;

    private readonly List<ProtoQuestTask>?[] _tasksByNotificationType = new List<ProtoQuestTask>?[Types];
    private readonly TaskHistoryFunc?[] _historyFuncs = new TaskHistoryFunc?[Types];

    public static bool CheckTask(ProtoQuestTask task) =>
        task.amount < 0 ? task.runtimeProgress <= task.amount : task.runtimeProgress >= task.amount;

    public static bool CheckQuest(ProtoQuest quest) => Array.TrueForAll(quest.tasks, CheckTask);

    /// <summary>A copy of the tasks that listen for this now, as progress may start and end quests during a loop.</summary>
    public ProtoQuestTask[] GetTasksByNotificationType(QuestTaskType type) => _tasksByNotificationType[(int)type] is { Count: > 0 } tasks ? [.. tasks] : [];

    /// <summary>Sets the function that tells what the player already has. It replaces an earlier one for the same type.</summary>
    public void RegisterHistoryCallback(QuestTaskType type, TaskHistoryFunc history) => _historyFuncs[(int)type] = history;

    /// <summary>Finishes a task for a player who has paid for it.</summary>
    public void FastFinish(ProtoQuestTask task) => AddProgress(task, task.amount, isFastFinish: true);

    /// <param name="isFastFinish">Whether the player has just paid for it, and needs no alert.</param>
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

    /// <summary>Counts what the player already has, if the task asks for that. What was counted before stays.</summary>
    public void CheckTaskHistory(ProtoQuestTask task)
    {
        if (task.history && _historyFuncs[(int)task.type] is { } history)
            task.runtimeProgress = Math.Max(task.runtimeProgress, history(task.subtype, task.param));
    }

    private void AddTask(ProtoQuestTask task) => (_tasksByNotificationType[(int)task.type] ??= []).Add(task);

    private void RemoveTask(ProtoQuestTask task) => _tasksByNotificationType[(int)task.type]?.Remove(task);

    private void FillTimeUpTasks(ProtoQuest quest)
    {
        foreach (var task in quest.tasks)
            if (task.type == QuestTaskType.CompleteWhenTimeIsUp)
                AddProgress(task, task.amount, isFastFinish: false, ignoreRequirements: true);
    }
}
