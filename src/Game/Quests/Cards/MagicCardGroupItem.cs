namespace Shopvane;

/// <summary>A card of the flip-card game.</summary>
public class MagicCardGroupItem : FlipCard
{
    private const float InCorner = 52f;

    /// <summary>Where the friend's picture moves when the card shows a reward.</summary>
    private static readonly Vector3 Corner = new(-36f, 52f, -1f);

    /// <summary>The friend's picture, which is only on the front of the card.</summary>
    public Sprite FriendSprite;

    /// <summary>The front, which looks different on a card that multiplies.</summary>
    public Sprite FrontSprite;
    public Label timesLabel;

    /// <summary>The number of the turn that brought the reward.</summary>
    public Label GetInStepLabel;

    /// <summary>Holds that number, and shows with it.</summary>
    public SceneObject Step;

    /// <summary>Which of the two friends is on the card, 1 or 2; 0 for none.</summary>
    public int SpecialNum { get; private set; }

    /// <summary>Puts a friend on the card, or none. Only friends have a fixed card: the rewards come in their own order.</summary>
    public void ShowFriend(int friend, int gift)
    {
        SpecialNum = friend;
        FriendSprite.Owner.Active = NumLabel.Owner.Active = friend > 0;
        FriendSprite.SpriteName = friend == 1 ? "face-10" : "face-03";
        IconSprite.Owner.Active = timesLabel.Owner.Active = Step.Active = false;
        NumLabel.Text = $"+{LocaleFormatter.formatNumber(gift)}";
    }

    /// <param name="amount">The amount, already multiplied by the cards before.</param>
    public void ShowReward(MagicCardItem reward, int amount)
    {
        FrontSprite.SpriteName = reward.IsDouble ? "flip-card-front-double" : "flip-card-front";
        IconSprite.Owner.Active = NumLabel.Owner.Active = !reward.IsDouble;
        timesLabel.Owner.Active = reward.IsDouble;
        timesLabel.Text = "×" + reward.num;
        if (!reward.IsDouble)
            Show(reward.key, amount);
        Step.Active = true;
        GetInStepLabel.Text = $"{reward.id}";
        FriendSprite.Owner.LocalPosition = Corner;
        FriendSprite.Owner.LocalScale = new Vector3(InCorner, InCorner, 1f);
    }

    [Callable]
    public void OnMagicCardRecordItemClick() => GetInParents<MagicCardDialog>()?.Touch(this);
}
