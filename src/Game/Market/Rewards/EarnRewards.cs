namespace Shopvane;

/// <summary>Shows one after the other what the player has earned. All of it is the player's already: who closes the window early loses nothing.</summary>
public class EarnRewards : Component
{
    private const float GrowSeconds = 0.3f;

    private readonly List<MarketReward> lstRewards = [];
    private int shown;

    /// <summary>The card that leaps in with each reward.</summary>
    public SceneObject rewardObj;

    public Sprite spriteIcon;
    public Label lblName, lblCount;

    /// <summary>Until the last one was tapped.</summary>
    public bool IsShowing => shown < lstRewards.Count;

    /// <summary>More may come while the window stands: the same things are told in one.</summary>
    public void Init(IReadOnlyList<MarketReward> list)
    {
        var isNew = lstRewards.Count == 0;
        foreach (var reward in list)
            if (lstRewards.FindIndex(shown, other => other.item == reward.item) is >= 0 and var same)
                lstRewards[same] = reward with { amount = lstRewards[same].amount + reward.amount };
            else
                lstRewards.Add(reward);
        if (isNew)
            CreateReward();
        else
            lblCount.Text = lstRewards[shown].Count;
    }

    /// <summary>The next one; after the last the window goes.</summary>
    [Callable]
    public void OnEarn()
    {
        if (++shown < lstRewards.Count)
            CreateReward();
        else
            WQUIManager.CloseDialog(Owner);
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
