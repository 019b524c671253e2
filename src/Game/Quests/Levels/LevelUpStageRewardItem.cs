namespace Shopvane;

/// <summary>The reward of one level, on the bar of the celebration.</summary>
public class LevelUpStageRewardItem : Component
{
    public int lv;

    /// <summary>What it gives, and how many.</summary>
    public string item = "";

    public int count = 1;

    public Label levelText, countText;
    public Sprite rewardIcon;

    /// <summary>Collected.</summary>
    public SceneObject getTip;

    /// <summary>Behind the reward that can be collected now.</summary>
    public SceneObject current;

    [Runtime] public LevelUpDialog dialog;

    public void Init(int currentLevel)
    {
        levelText.Text = GameText.Of("ui_LevelNumber", lv);
        countText.Text = count > 1 ? "×" + count.ToString("N0") : "";
        rewardIcon.SetSpriteToFit(ItemManager.Instance?.GetItem(item)?.icon);
        getTip.Active = lv < currentLevel;
        current.Active = lv == currentLevel;
        if (current.Active)
            Owner.LocalScale = new Vector3(1.25f, 1.25f, 1f);
    }

    [Callable]
    public void OnItemClicked() => dialog.OnLevelTipClicked(lv);
}
