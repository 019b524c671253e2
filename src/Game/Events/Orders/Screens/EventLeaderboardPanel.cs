using QXFamily;

namespace Shopvane;

/// <summary>The ranking of an event, with everybody or only friends.</summary>
public class EventLeaderboardPanel : Component, IWQEventUI
{
    private const float RowsInView = 5.7f;

    public Grid rows;
    public DraggablePanel list;
    public RankPodium podium;
    public Label rankLabel, countLabel, nobody;

    private OfferEvent? orders;
    private bool isFriends;

    public override void Awake() => OfferEvent.StandingsChanged += OnStandingsChanged;

    public override void OnDestroy() => OfferEvent.StandingsChanged -= OnStandingsChanged;

    public void Setup(WQEvent currentEvent)
    {
        orders = currentEvent as OfferEvent;
        Show();
    }

    [Callable]
    public void OnWorldSelected() => Show(friendsOnly: false);

    [Callable]
    public void OnFriendsSelected() => Show(friendsOnly: true);

    private void Show(bool friendsOnly)
    {
        isFriends = friendsOnly;
        Show();
    }

    private void OnStandingsChanged(OfferEvent changed)
    {
        // Only waits for the first ranking. Later ones would make the faces flicker each time that somebody wins a point.
        if (changed == orders && nobody.Owner.Active)
            Show();
    }

    private void Show()
    {
        if (orders == null)
            return;
        var all = orders.Standings;
        var shown = isFriends ? AmongFriends(all) : all;
        podium.Show([.. all.Take(3)]);
        rows.Fill<EventLeaderboardTableCell, PlayerRank>(
            shown, (cell, row) => cell.Setup(row, isFriends || row.value == 0 ? null : orders.PlacesWith(row.playerRank)));
        // Whoever has no points stands last in the list, but that is no place yet.
        rankLabel.Text = orders.Rank > 0 ? GameText.Of("rank_award_place", orders.Rank)
            : orders.Own is null ? "…"
            : VLoc.T("Dialogs", "Event_NoPlace") ?? "";
        countLabel.Text = orders.Rank > 0 ? VLoc.T2("Dialogs", "Event_OfPlayers", "count", all.Count) ?? "" : "";
        nobody.Owner.Active = all.Count == 0;
        nobody.Text = VLoc.T("Dialogs", WQNetStatus.IsOnline() ? orders.id + "_Leaderboard_Error_MiscNetwork" : "MDSToaster_Description") ?? "";
        var own = shown.Index().FirstOrDefault(static row => row.Item.playerId == SocialNet.UserID).Index;
        list.ResetPosition();
        if (shown.Count > 0)
            list.ShowFrom(Maths.Clamp01((own + 0.5f - RowsInView / 2f) / MathF.Max(1f, shown.Count - RowsInView)));
    }

    /// <summary>The player and their friends, ranked among each other.</summary>
    private static List<PlayerRank> AmongFriends(IEnumerable<PlayerRank> all)
    {
        var friends = FriendSystemServerManager.Instance.Alive()?.Friends;
        return
        [
            .. all
                .Where(row => row.playerId == SocialNet.UserID || friends?.Any(friend => (ulong)friend == row.playerId) == true)
                .Select(static (row, i) => row with { playerRank = i + 1 }),
        ];
    }
}
