using QXFamily;
using QXGame;

namespace Shopvane;

/// <summary>Somebody's card: who it is, and what the player and they can do together.</summary>
public class FriendInfoDialogScript : Component
{
    private FriendInfo friendInfo;

    /// <summary>Where they stand and wave.</summary>
    public SceneObject figure;

    public Label lblName, lblLevel, sign, place, seen;
    public VipBadge vip;
    public Sprite onlineMark;

    /// <summary>For a stranger, and for a friend; nobody adds or removes Mara, or oneself.</summary>
    public SceneObject addBtn, deleteBtn;

    public SceneObject visitBtn;

    /// <summary>For friends, once the player has found the square.</summary>
    public SceneObject talkBtn;

    /// <summary>Only leaders and deputies may bring somebody along.</summary>
    public SceneObject familyBtn;

    private bool IsFriend => Haoyou.friendInfoDic.ContainsKey(friendInfo.id);

    public static void Open(FriendInfo? friend)
    {
        if (friend is not null)
            WQUIManager.Instance?.OpenCustomDialog<FriendInfoDialogScript>()?.Setup(friend);
    }

    public void Setup(FriendInfo friend)
    {
        friendInfo = friend;
        QXItemModeMove.Place(figure, IconManager.getIconById(friend.face)?.modelVisual).Alive()?.GetInChildren<Figure>()?.Animation.CrossFade("wave");
        lblName.Text = friend.name;
        lblLevel.Text = friend.level.ToString();
        sign.Text = friend.sign;
        vip.Show(friend.vip);
        var family = FamilyInfoMgr.Instance;
        familyBtn.Active = !friend.IsPlayer && family.mFamilyInfo.name.Length > 0 && family.mSelf.job is FamilyJob.LEADER or FamilyJob.SECOND;
        visitBtn.Active = !friend.IsPlayer && !(WQGameManager.VisitMode && NeighborVisitManager.curFriendInfo?.id == friend.id);
        ShowFriendship();
    }

    [Callable]
    public void OnVisit() => Haoyou.Visit(friendInfo);

    [Callable]
    public void OnTalk() => TownSquare.Open(friendInfo.Uid);

    [Callable]
    public void OnAddFriend()
    {
        addBtn.Active = false;
        Haoyou.AddFriend(this, friendInfo, ShowFriendship, ShowFriendship);
    }

    [Callable]
    public void OnDelete() => Haoyou.RemoveFriend(this, friendInfo, ShowFriendship);

    /// <summary>The player's own wardrobe.</summary>
    [Callable]
    public void OnTry() => WQUIManager.Instance?.OpenCustomDialog<QXCharactor>();

    [Callable]
    public void OnInvite()
    {
        FmRequest.Send(NetProtocols.C_UI_ALLY_INVITE, "us", friendInfo.Uid, FamilyInfoMgr.Instance.mFamilyInfo.name);
        Haoyou.Tell(GameText.Of("invite_sent"));
    }

    private void ShowFriendship()
    {
        var known = Haoyou.friendInfoDic.GetValueOrDefault(friendInfo.id, friendInfo);
        place.Text = VLoc.T("Dialogs", IsFriend ? "PlayerCard_Friend" : "Valley_Profile_Note") ?? "";
        seen.Text = VLoc.T("Dialogs", known.online ? "PlayerCard_Home" : "PlayerCard_Out") ?? "";
        onlineMark.SpriteName = known.online ? "dot-online" : "dot-away";
        addBtn.Active = !IsFriend && !friendInfo.IsPlayer;
        talkBtn.Active = IsFriend && friendInfo.Uid != 0 && WQLevelManager.CurLevel >= SocialFeature.LevelOfSquare;
        deleteBtn.Active = IsFriend && !friendInfo.IsBuiltIn;
    }
}
