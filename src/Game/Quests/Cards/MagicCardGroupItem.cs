namespace Shopvane;

/// <summary>A card of the flip-card game.</summary>
public class MagicCardGroupItem : FlipCard
{
    private const float InCorner = 52f;

    /// <summary>Beside the prize.</summary>
    private static readonly Vector3 Corner = new(-36f, 52f, -1f);

    /// <summary>Only on the front: who finds a friend has followed the card, or was lucky.</summary>
    public Sprite FriendSprite;

    /// <summary>What multiplies has a front of its own.</summary>
    public Sprite FrontSprite;
    public Label timesLabel;

    /// <summary>In which turn it comes.</summary>
    public Label GetInStepLabel;

    /// <summary>Around that.</summary>
    public SceneObject Step;

    /// <summary>0 for a plain card, or which of the two friends lies on it.</summary>
    public int SpecialNum { get; private set; }

    /// <summary>Only the friends lie somewhere: the prizes come in their own order.</summary>
    public void Deal(int friend, int gift)
    {
        SpecialNum = friend;
        FriendSprite.Owner.Active = NumLabel.Owner.Active = friend > 0;
        FriendSprite.SpriteName = friend == 1 ? "face-10" : "face-03";
        IconSprite.Owner.Active = timesLabel.Owner.Active = Step.Active = false;
        NumLabel.Text = $"+{LocaleFormatter.formatNumber(gift)}";
    }

    /// <param name="amount">With what the cards before it have multiplied.</param>
    public void Show(MagicCardItem reward, int amount)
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
