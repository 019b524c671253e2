namespace Shopvane;

/// <summary>A letter, with what lies in it.</summary>
public class MailList : Component
{
    public Label descLabel;

    /// <summary>Side by side: the places for rewards, their pictures and their counts.</summary>
    public SceneObject[] bgSprites = [];
    public Sprite[] rewardSprites = [];
    public Label[] rewardLabel = [];

    private MailListInfo letter = null!;

    public void SetUp(MailListInfo shown)
    {
        letter = shown;
        descLabel.Text = letter.desc;
        for (var i = 0; i < bgSprites.Length; i++)
        {
            bgSprites[i].Active = i < letter.Rewards.Count;
            if (letter.Rewards.ElementAtOrDefault(i) is not { } reward)
                continue;
            rewardSprites[i].SetSpriteToFit(Currency.IconOf(reward.key));
            rewardLabel[i].Text = "×" + reward.amount;
        }
    }

    [Callable]
    public void GetReward() => LocalMail.Open(letter, bgSprites[0].Position);
}
