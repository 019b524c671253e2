namespace Shopvane;

/// <summary>Opens the quest log; a single quest opens at once.</summary>
public class QuestButton : Component
{
    [Callable]
    public void OnQuests()
    {
        ArrowQuestIcon.instance?.OnClick();
        if (WQQuestManager.Instance is { } quests && quests.GetVisibleQuests() is [var only])
            quests.ShowDialog(only, null);
        else
            WQUIManager.Instance?.OpenCustomDialog<QuestLog>();
    }
}
