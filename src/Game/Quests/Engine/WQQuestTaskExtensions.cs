namespace Shopvane;

public static class WQQuestTaskExtensions
{
    /// <summary>The player asked how to do it: leads there.</summary>
    public static void DoShortcut(this ProtoQuestTask task)
    {
        if (!task.shortcut.IsNullOrEmpty())
            task.shortcut.RPNEvaluate();
        WQEngineNotifications.RaiseQuestHelp(task.id ?? "");
    }
}
