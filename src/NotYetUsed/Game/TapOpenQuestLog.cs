namespace Shopvane;

/// <summary>Shows the player's quests when this object is tapped. If there is only one, it opens at once.</summary>
public class TapOpenQuestLog : WQTouchBehavior
{
    public WQDialog? dialogPrefab;

    public override bool OnTap()
    {
        OpenDialog();
        return true;
    }

    public void OpenDialog()
    {
        if (WQQuestManager.Instance is { } quests && quests.GetVisibleQuests() is [var only])
            quests.ShowDialog(only, null);
        else
            WQUIManager.Instance?.OpenDialog(dialogPrefab);
    }
}
