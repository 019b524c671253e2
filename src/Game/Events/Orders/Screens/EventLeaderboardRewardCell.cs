namespace Shopvane;

/// <summary>What some places of an event win.</summary>
public class EventLeaderboardRewardCell : Component
{
    public Sprite card, TrophyIcon, RewardIcon;
    public Label RewardName, RewardTitle, ItemNameLabel;

    /// <summary>Shown if the player has one of these places now.</summary>
    public SceneObject MyPosition;

    public void Setup(PrizePlaces places, int rank)
    {
        var isOwn = rank >= places.First && rank <= places.Last;
        var prize = (places.Reward.marketItem ?? places.Reward.item)!;
        card.SpriteName = isOwn ? "card-selected" : "card";
        TrophyIcon.SetSpriteToFit(places.Group.icon);
        RewardName.Text = places.Name;
        RewardTitle.Text = VLoc.T2("Dialogs", "Event003_LeaderboardRewardCell_Title", "low", places.First, "high", places.Last) ?? "";
        RewardIcon.SetSpriteToFit(Prize.PictureOf(prize, places.Reward.amount));
        ItemNameLabel.Text = Prize.TextOf(prize, places.Reward.amount);
        MyPosition.Active = isOwn;
    }
}
