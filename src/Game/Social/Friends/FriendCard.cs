namespace Shopvane;

/// <summary>
/// A friend in the list, or the place for another one. A tap visits the friend's farm or, from the market, their market. Holding a card starts removing
/// friends.
/// </summary>
public class FriendCard : Component
{
    private const float SwayDegrees = 2f;

    /// <summary>Shown in a free place, and for a friend.</summary>
    public SceneObject addPanel, friendPanel;

    public Sprite ground, sprite_Icon;
    public VipBadge sprite_vip;
    public Label label_name, label_level;

    /// <summary>Shown while something is ripe on the friend's farm, while something is for sale there, and otherwise.</summary>
    public SceneObject stealObj, shopObj, quietObj;

    public Sprite onlineMark;

    /// <summary>Writes to the friend. Hidden below the level of the square.</summary>
    public SceneObject talkBtn;

    public SceneObject deleteBtn;

    /// <summary>Shown for a friend whom the player hasn't seen in the list before.</summary>
    public SceneObject newFlag;

    private FriendInfo? friendInfo;
    private bool wasHeld;

    private bool CanBeTaken => Haoyou.Instance?.IsKilling == true && friendInfo is { IsBuiltIn: false };

    public void Setup(FriendInfo? friend)
    {
        friendInfo = friend;
        addPanel.Active = friend is null;
        friendPanel.Active = friend is not null;
        ground.SpriteName = friend is null ? "inset" : friend.IsBuiltIn ? "card-selected" : "card";
        deleteBtn.Active = CanBeTaken;
        newFlag.Active = friend is not null && !CanBeTaken && Haoyou.NewFriends.Contains(friend);
        Owner.LocalEuler = Vector3.Zero;
        if (friend is null)
            return;
        IconManager.PopulateFriendHead(friend, sprite_Icon);
        label_name.Text = friend.name;
        label_level.Text = $"{friend.level}";
        var isFarm = !OnTheFarm.IsFar;
        stealObj.Active = isFarm && friend.canSteal;
        shopObj.Active = isFarm && friend.isShopOpen && WQLevelManager.CurLevel >= SeafarerManager_New.UnlockLevel;
        quietObj.Active = isFarm && !stealObj.Active && !shopObj.Active;
        onlineMark.SpriteName = friend.online ? "dot-online" : "dot-away";
        sprite_vip.Show(friend.vip);
        talkBtn.Active = WQLevelManager.CurLevel >= SocialFeature.LevelOfSquare;
    }

    public override void Update()
    {
        if (CanBeTaken)
            Owner.LocalEuler = new Vector3(0f, 0f, SwayDegrees * (float)Math.Sin(Clock.UnscaledTime * 9.0 + friendInfo!.Uid));
    }

    /// <summary>Called by a long press. The tap at its end doesn't count.</summary>
    [Callable]
    public void OnHeld()
    {
        if (friendInfo is null || Haoyou.Instance is not { IsKilling: false } list || Lessons.IsFTUEActive())
            return;
        wasHeld = true;
        list.SetFriendCardListAni();
    }

    [Callable]
    public void OnVisit()
    {
        if (!IsTap() || Haoyou.Instance is not { } list)
            return;
        if (list.IsKilling)
            list.SetFriendCardListAni();
        else if (friendInfo is null)
            Haoyou.OnAdd();
        else
            FriendInfoDialogScript.Visit(friendInfo);
    }

    [Callable]
    public void OnFace()
    {
        if (IsTap())
            FriendInfoDialogScript.Open(friendInfo);
    }

    [Callable]
    public void OnTalk()
    {
        if (friendInfo is not null)
            FriendInfoDialogScript.Talk(friendInfo.Uid);
    }

    [Callable]
    public void OnDelete()
    {
        if (friendInfo is not null)
            Haoyou.RemoveFriend(this, friendInfo, static () => { });
    }

    private bool IsTap()
    {
        var isTap = !wasHeld;
        wasHeld = false;
        return isTap;
    }
}
