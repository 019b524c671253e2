namespace Shopvane;

/// <summary>Shows the player's rewards one after the other. The player has all of them already, so nothing is lost when the window is closed early.</summary>
public class EarnRewards : Component
{
    private const float GrowSeconds = 0.3f;

    private readonly List<MarketReward> lstRewards = [];
    private int shown;

    /// <summary>The card that pops up for each reward.</summary>
    public SceneObject rewardObj;

    public Sprite spriteIcon;
    public Label lblName, lblCount;

    /// <summary>Whether there are rewards that the player hasn't tapped yet.</summary>
    public bool IsShowing => shown < lstRewards.Count;

    /// <summary>Adds rewards, even while the window is open. Several of the same kind are shown as one.</summary>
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

    /// <summary>Shows the next reward, or closes the window after the last.</summary>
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
