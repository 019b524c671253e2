namespace Shopvane;

/// <summary>Lists the friends who can be invited to help on the farm.</summary>
public class FriendInvitationDialog : Component
{
    private Action? invited;

    public Grid sellGrid;
    public SceneObject nobody;

    /// <param name="changed">Runs after each invitation.</param>
    public void Setup(Action changed)
    {
        invited = changed;
        Haoyou.FriendsChanged += Show;
        Show();
        Haoyou.RefreshFriends();
    }

    public override void OnDestroy() => Haoyou.FriendsChanged -= Show;

    public void Tell() => invited?.Invoke();

    /// <summary>Leads a player with too few friends to players nearby.</summary>
    [Callable]
    public static void nominateFriend() => Haoyou.OpenAddFriendDialog(FriendTabName.NearbyTab);

    private void Show()
    {
        var friends = Haoyou.friendInfoDic.Values.Where(static friend => friend is { IsBuiltIn: false, face: > 0 }).ToList();
        nobody.Active = friends.Count == 0;
        sellGrid.Fill<FriendInvitationCell, FriendInfo>(friends, (cell, friend) => cell.Setup(this, friend));
    }
}
