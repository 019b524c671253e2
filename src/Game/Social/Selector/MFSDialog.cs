using QX.Vdk;

namespace Shopvane;

/// <summary>Lists friends of the player's account with a box at each, to send something to many at once. All are ticked at first.</summary>
public abstract class MFSDialog : Component
{
    private const int MAX_FRIENDS_DISPLAY_FB = 50;

    /// <summary>The ids of friends whom the player has unticked.</summary>
    private readonly HashSet<string> left = [];

    public Grid recipients;
    public Button send;
    public Label sendText;
    public Checkbox all;

    /// <summary>Shown when there are no friends to choose from.</summary>
    public SceneObject nobody;

    /// <summary>What is sent. It decides how soon a friend may get it again.</summary>
    protected abstract RequestType Kind { get; }

    protected virtual int Most => MAX_FRIENDS_DISPLAY_FB;

    /// <summary>The ids of the friends who are ticked and may get something now, in their order.</summary>
    protected List<string> Chosen => [.. Friends.Where(friend => IsChosen(friend) && CanGet(friend)).Take(Most).Select(static friend => friend.UserId)];

    private IEnumerable<SocialFriend> Friends =>
        Sort([.. GetFriendsToShow().Where(static friend => friend.Name.Trim().Length > 0)]).Take(MAX_FRIENDS_DISPLAY_FB);

    public override void Start()
    {
        WQSocialPictureCache.Handle.ResetCacheIfNeeded();
        WQEngineNotifications.FriendsDataUpdated += OnFriendsDataUpdated;
        all.OnChanged = isOn =>
        {
            left.Clear();
            if (!isOn)
                left.UnionWith(Friends.Select(static friend => friend.UserId));
            Refresh();
        };
        Refresh();
    }

    public override void OnDestroy() => WQEngineNotifications.FriendsDataUpdated -= OnFriendsDataUpdated;

    public bool IsChosen(SocialFriend friend) => !left.Contains(friend.UserId);

    public bool CanGet(SocialFriend friend) => SocialManager.Instance?.IsFriendRequestOutdated(RequestName(friend), Kind) != false;

    public void Choose(SocialFriend friend, bool isChosen)
    {
        if (isChosen ? left.Remove(friend.UserId) : left.Add(friend.UserId))
            ShowSum(Chosen.Count);
    }

    /// <summary>The id under which the time of the last request to a friend is kept.</summary>
    internal static string RequestName(SocialFriend friend) => friend.Qid.Length > 0 ? friend.Qid : friend.UserId;

    protected abstract IEnumerable<SocialFriend> GetFriendsToShow();

    /// <summary>Puts the friends in order. Only the first ones are shown.</summary>
    protected abstract List<SocialFriend> Sort(List<SocialFriend> friends);

    protected virtual void Refresh()
    {
        var friends = Friends.ToList();
        recipients.Fill<FriendChoiceCard, SocialFriend>(friends, (card, friend) => card.Setup(this, friend));
        nobody.Active = friends.Count == 0;
        ShowSum(Chosen.Count);
    }

    protected virtual void ShowSum(int count) => send.IsUsable = count > 0;

    private void OnFriendsDataUpdated(bool error) => Refresh();
}
