using QXFamily;

namespace Shopvane;

/// <summary>Somebody's place in the ranking of an event.</summary>
public class EventLeaderboardTableCell : Component
{
    public Sprite card, face, trophyIcon;
    public SceneObject ownFace;
    public Label rankLabel, nameLabel, scoreLabel;

    private ulong player;

    /// <param name="places">What the place wins; null if that isn't shown.</param>
    public void Setup(PlayerRank row, PrizePlaces? places)
    {
        player = row.playerId;
        var isOwn = player == SocialNet.UserID;
        // The panel beside the list says "No place yet" then.
        rankLabel.Text = row.value > 0 ? $"{row.playerRank}" : "–";
        nameLabel.Text = row.playerName;
        scoreLabel.Text = LocaleFormatter.formatNumber(row.value);
        card.SetSprite(isOwn ? "card-selected" : "card", keepOldScale: true);
        trophyIcon.Owner.Active = places is not null;
        trophyIcon.SetSpriteToFit(places?.Group.icon);
        ownFace.Active = isOwn;
        face.Owner.Active = false;
        if (!isOwn)
            RankedPlayers.Find(player, found =>
            {
                // The row may show somebody else by now, or be gone.
                if (this == null || player != row.playerId)
                    return;
                face.Owner.Active = true;
                IconManager.PopulateFriendHead(found, face);
            });
    }
}
