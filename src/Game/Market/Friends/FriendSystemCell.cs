namespace Shopvane;

/// <summary>The card of somebody in the lists of market friends, with buttons for what the player can do.</summary>
public class FriendSystemCell : Component
{
    private FriendSystemPanel panel;
    private MarketFriend friend;

    public Sprite headIcon;
    public Label nameText, btnText;

    /// <summary>The buttons for a friend, for somebody who would like to be one, and for everybody else.</summary>
    public SceneObject friendArea, handleInviteArea, searchFriendArea;

    /// <summary>Shown while one of the player's cars is parked there.</summary>
    public SceneObject alreadyParkAlert;

    public void SetUp(FriendSystemPanel parent, MarketFriend one)
    {
        (panel, friend) = (parent, one);
        nameText.Text = one.name;
        IconManager.Show(one.headIcon, headIcon);
        friendArea.Active = FriendSystemManager.isFriend(one.uid);
        handleInviteArea.Active = !friendArea.Active && FriendSystemManager.InviteRequestList.Exists(asking => asking.uid == one.uid);
        searchFriendArea.Active = !friendArea.Active && !handleInviteArea.Active;
        btnText.Text = GameText.Of("Add friends");
        alreadyParkAlert.Active = ParkSystemServerManager.Instance!.AlreadyPark(ParkSystemManager.SelfUid, (long)one.uid);
    }

    [Callable]
    public void OnFriendDetails() => FriendInfoDialogScript.Open(FriendInfo.From(friend));

    [Callable]
    public void OnVisit() => FriendInfoDialogScript.VisitMarket(FriendInfo.From(friend));

    [Callable]
    public void OnFarm() => Haoyou.Visit(FriendInfo.From(friend));

    [Callable]
    public void OnAddFriendButtonClicked() =>
        WQUIManager.Instance?.OpenCustomDialog<FriendQuestMessage>()?.Init(friend.uid, () => btnText.Text = GameText.Of("addFriendSuccBtn"));

    [Callable]
    public void OnInviteAccepteClicked()
    {
        FriendSystemServerManager.Instance!.AcceptOneInvite(friend.uid);
        panel.Refresh();
    }

    [Callable]
    public void OnInviteRefuseClicked()
    {
        FriendSystemServerManager.Instance!.RefuseOneInvite(friend.uid);
        panel.Refresh();
    }
}
