using QXGame;

namespace Shopvane;

/// <summary>The window of market friends: the player's friends, people who would like to be one, and others to ask.</summary>
public class FriendSystemPanel : Component
{
    private List<MarketFriend> shown = [];

    /// <summary>Holds the cards; its first child is their template.</summary>
    public Grid Grid;

    public DraggablePanel list;

    /// <summary>Shows in the list how many more friends there is room for.</summary>
    public FreePlaces places;

    public SceneObject FriendsTab, InvitesTab, FindTab, search, btnAcceptAll, emptyTip;
    public TextField input;
    public Label countText;

    /// <summary>A line about what the player can do with the people in the list.</summary>
    public Label hint;

    /// <summary>The text key of the hint for friends. Whoever opens the window for a special purpose can replace it.</summary>
    [Runtime] public string hintOfFriends = "ui_FriendsHint";

    /// <summary>Whether the window opens with the invitations instead of the friends.</summary>
    [Runtime] public bool beginsWithInvites;

    private static FriendSystemServerManager Neighbours => FriendSystemServerManager.Instance!;

    public override void Start()
    {
        FriendSystemManager.FriendsChanged += OnFriendsChanged;
        FriendSystemManager.OnInviteDatasUpdate += OnInvitesChanged;
        (beginsWithInvites ? InvitesTab : FriendsTab).SendMessage("OnClick");
    }

    public override void OnDestroy()
    {
        FriendSystemManager.FriendsChanged -= OnFriendsChanged;
        FriendSystemManager.OnInviteDatasUpdate -= OnInvitesChanged;
    }

    [Callable]
    public void OnFriendsSelected()
    {
        Neighbours.UpdateAllFriend();
        Show(FriendSystemManager.FriendList);
    }

    [Callable]
    public void OnInvitesSelected()
    {
        Neighbours.UpdateInviteFriend();
        Show(FriendSystemManager.InviteRequestList);
    }

    [Callable]
    public void OnRecommend()
    {
        Neighbours.UpdateRecommendFriend();
        Show(FriendSystemManager.SearchTempList);
    }

    /// <summary>Searches for a player by their number, which friends tell each other.</summary>
    [Callable]
    public void OnSearch()
    {
        if (Haoyou.ReadNumber(input.Text) is not { } uid)
            return;
        if (FriendSystemManager.isFriend(uid))
            MarketTools.Notice("isFriendTip", 1f);
        else
            FmRequest.SendWithReconnect(
                NetProtocols.C_UI_FRIEND_SEARCH, (int)NetProtocols.C_UI_FRIEND_SEARCH,
                _ => ShowFound(), null, "l", (long)uid);
    }

    [Callable]
    public void OnFind() => FindTab.SendMessage("OnClick");

    [Callable]
    public void OnAllAccept()
    {
        Neighbours.AcceptAllInvite();
        Refresh();
    }

    /// <summary>Shows the list again after a card has changed it.</summary>
    public void Refresh() => Show(shown);

    /// <summary>A friendship can also end outside this window.</summary>
    private void OnFriendsChanged()
    {
        if (shown == FriendSystemManager.FriendList)
            Refresh();
    }

    /// <summary>New invitations may arrive while the window is open.</summary>
    private void OnInvitesChanged()
    {
        if (shown == FriendSystemManager.InviteRequestList)
            Refresh();
    }

    private void ShowFound()
    {
        Show(FriendSystemManager.SearchTempList);
        if (FriendSystemManager.SearchTempList.Count == 0)
            MarketTools.Notice("invite_unknown");
    }

    private void Show(List<MarketFriend> friends)
    {
        var isNew = shown != friends;
        shown = friends;
        search.Active = friends == FriendSystemManager.SearchTempList;
        btnAcceptAll.Active = friends == FriendSystemManager.InviteRequestList && friends.Count > 0;
        var isFriends = friends == FriendSystemManager.FriendList;
        places.Owner.Active = isFriends;
        emptyTip.Active = friends.Count == 0 && !isFriends;
        hint.Owner.Active = !search.Active && !btnAcceptAll.Active;
        hint.Text = GameText.Of(isFriends ? hintOfFriends : "ui_InvitesHint");
        countText.Text = isFriends ? $"{friends.Count}/{FriendSystemManager.frienCountLimit}" : $"{friends.Count}";
        Grid.Fill<FriendSystemCell, MarketFriend>(friends, (card, friend) => card.SetUp(this, friend));
        if (isNew)
            list.ResetPosition();
    }
}
