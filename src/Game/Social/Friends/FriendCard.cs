namespace Shopvane;

/// <summary>
/// A friend in the list, or the place for another one. A tap visits their farm, or from the market their market; who holds a card
/// may tidy the list.
/// </summary>
public class FriendCard : Component
{
    private const float SwayDegrees = 2f;

    /// <summary>For who is no friend yet, and for a friend.</summary>
    public SceneObject addPanel, friendPanel;

    public Sprite ground, sprite_Icon;
    public VipBadge sprite_vip;
    public Label label_name, label_level;

    /// <summary>Of their farm: something is ripe there, or for sale, or neither.</summary>
    public SceneObject stealObj, shopObj, quietObj;

    public Sprite onlineMark;

    /// <summary>Once the player has found the square.</summary>
    public SceneObject talkBtn;

    public SceneObject deleteBtn;

    /// <summary>The player hasn't seen them here before.</summary>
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
            Owner.LocalEuler = new Vector3(0f, 0f, SwayDegrees * MathF.Sin((float)Clock.UnscaledTime * 9f + friendInfo!.Uid));
    }

    /// <summary>A long press. The tap at its end doesn't count.</summary>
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
