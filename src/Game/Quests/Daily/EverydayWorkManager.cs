namespace Shopvane;

/// <summary>Daily work with its activity points. It is not open yet, but quests count what is done.</summary>
public class EverydayWorkManager
{
    public static EverydayWorkManager Instance => Made.Value;

    private static readonly PerRun<EverydayWorkManager> Made = new(() => new EverydayWorkManager());

    /// <summary>One completion of a daily work.</summary>
    public void RaiseWorkTaskDone(EverydayWorkType type) => QuestHooks.RaiseGenericQuestEvent("Work_" + (int)type);
}
