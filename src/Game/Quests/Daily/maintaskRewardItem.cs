namespace Shopvane;

/// <summary>One reward on a task or errand.</summary>
public class maintaskRewardItem : Component
{
    public Sprite iconSP;
    public Label amount;

    public void SetUp(MainTaskReward reward)
    {
        iconSP.SetSpriteToFit(Prize.IconOf(reward.name));
        amount.Text = LocaleFormatter.formatNumber(reward.num);
    }
}
