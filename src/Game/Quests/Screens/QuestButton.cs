namespace Shopvane;

/// <summary>The way to the quest log; a single quest opens at once.</summary>
public static class QuestButton
{
    /// <summary>Quests whose rewards wait.</summary>
    public static int CountDone() => WQQuestManager.Instance?.GetVisibleQuests().Count(WQQuestManager.CheckQuest) ?? 0;

    public static void Open()
    {
        ArrowQuestIcon.instance?.OnClick();
        if (WQQuestManager.Instance is { } quests && quests.GetVisibleQuests() is [var only])
            quests.ShowDialog(only, null);
        else
            WQUIManager.Instance?.OpenCustomDialog<QuestLog>();
    }
}
