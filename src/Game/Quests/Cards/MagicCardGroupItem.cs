namespace Shopvane;

/// <summary>A card of the flip-card game.</summary>
public class MagicCardGroupItem : FlipCard
{
    /// <summary>Only on the front: who finds a friend has followed the card, or was lucky.</summary>
    public Sprite FriendSprite;

    /// <summary>What multiplies has a front of its own.</summary>
    public Sprite FrontSprite;
    public Label timesLabel;

    /// <summary>In which turn it comes.</summary>
    public Label GetInStepLabel;

    /// <summary>0 for a plain card, or which of the two friends lies on it.</summary>
    public int SpecialNum { get; private set; }

    public void Deal(MagicCardItem reward, int friend)
    {
        SpecialNum = friend;
        FriendSprite.Owner.Active = friend > 0;
        FriendSprite.SpriteName = friend == 1 ? "face-10" : "face-03";
        Show(reward);
    }

    public void Show(MagicCardItem reward)
    {
        FrontSprite.SpriteName = reward.IsDouble ? "flip-card-front-double" : "flip-card-front";
        IconSprite.Owner.Active = NumLabel.Owner.Active = !reward.IsDouble;
        timesLabel.Owner.Active = reward.IsDouble;
        if (reward.IsDouble)
            timesLabel.Text = "×" + reward.num;
        else
            Show(reward.key, reward.num);
        GetInStepLabel.Text = $"{reward.id}";
    }

    [Callable]
    public void OnMagicCardRecordItemClick() => GetInParents<MagicCardDialog>()?.Touch(this);
}
