namespace Shopvane;

public static class WQQuestTaskExtensions
{
    /// <summary>Leads the player to where a task is done, and counts as a request for help.</summary>
    public static void DoShortcut(this ProtoQuestTask task)
    {
        if (!task.shortcut.IsNullOrEmpty())
            task.shortcut.RPNEvaluate();
        WQEngineNotifications.RaiseQuestHelp(task.id ?? "");
    }
}
