namespace Shopvane;

/// <summary>The reward of one level, on the bar of the celebration.</summary>
public class LevelUpStageRewardItem : Component
{
    [Runtime] public int lv;

    /// <summary>The id of the reward's item, and how many of it there are.</summary>
    [Runtime] public string item = "";

    [Runtime] public int count;

    public Label levelText, countText;
    public Sprite rewardIcon;

    /// <summary>Shown once the reward has been collected.</summary>
    public SceneObject getTip;

    /// <summary>Shown behind the reward that can be collected now.</summary>
    public SceneObject current;

    [Runtime] public LevelUpDialog dialog;

    public void Init(ProtoCustomLevelUpDialog record, int currentLevel)
    {
        (lv, (item, count)) = (record.level, record.reward![0]);
        levelText.Text = GameText.Of("ui_LevelNumber", lv);
        countText.Text = count > 1 ? "×" + LocaleFormatter.formatNumber(count) : "";
        rewardIcon.SetSpriteToFit(ItemManager.Instance?.GetItem(item)?.icon);
        getTip.Active = lv < currentLevel;
        current.Active = lv == currentLevel;
        if (current.Active)
            Owner.LocalScale = new Vector3(1.2f, 1.2f, 1f);
    }

    [Callable]
    public void OnItemClicked() => dialog.OnLevelTipClicked(lv);
}
