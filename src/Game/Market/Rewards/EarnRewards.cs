namespace Shopvane;

/// <summary>Shows one after the other what the player has earned. All of it is the player's already: who closes the window early loses nothing.</summary>
public class EarnRewards : Component
{
    private const float GrowSeconds = 0.3f;

    private IReadOnlyList<MarketReward> lstRewards = [];
    private int shown;

    /// <summary>The card that leaps in with each reward.</summary>
    public SceneObject rewardObj;

    public Sprite spriteIcon;
    public Label lblName, lblCount;

    public void Init(IReadOnlyList<MarketReward> list)
    {
        lstRewards = list;
        CreateReward();
    }

    /// <summary>The next one; after the last the window goes.</summary>
    [Callable]
    public void OnEarn()
    {
        if (++shown < lstRewards.Count)
            CreateReward();
        else
            WQUIManager.Instance?.CloseDialog(Owner);
    }

    private void CreateReward()
    {
        var reward = lstRewards[shown];
        spriteIcon.SetSpriteToFit(reward.Icon);
        (lblName.Text, lblCount.Text) = (reward.Name, reward.Count);
        MarketTools.TweenIn(rewardObj, Vector3.One, GrowSeconds);
        WQSoundManager.Instance?.PlaySoundEvent("starNpcUpgrade");
    }
}
