using QXFamily;
using QXGame;

namespace Shopvane;

/// <summary>Somebody's card: who it is, and what the player and they can do together.</summary>
public class FriendInfoDialogScript : Component
{
    private FriendInfo friendInfo;

    /// <summary>Where their figure stands and waves.</summary>
    public SceneObject figure;

    public Label lblName, lblLevel, number, sign, place, seen;
    public VipBadge vip;
    public Sprite onlineMark;

    /// <summary>Adds a stranger, and removes a friend. Nobody can add or remove Mara, or oneself.</summary>
    public SceneObject addBtn, deleteBtn;

    /// <summary>Lead to their market and their farm, unless the player is there already.</summary>
    public SceneObject marketBtn, farmBtn;

    /// <summary>Shows what they sell of their farm.</summary>
    public SceneObject stallBtn;

    /// <summary>Only shown for friends of the player's account.</summary>
    public SceneObject giftBtn;

    /// <summary>Only shown for friends, from the level of the square on.</summary>
    public SceneObject talkBtn;

    /// <summary>Invites them to the player's family. Only leaders and deputies can do that.</summary>
    public SceneObject familyBtn;

    /// <summary>Shows in the market how much their shop is praised.</summary>
    public SceneObject shop;

    public Sprite[] shopMarks = [];

    /// <summary>The banner of their alliance, which it leads to.</summary>
    public AllianceBanner banner;

    /// <summary>Whether the player likes their farm, and how many do.</summary>
    public Sprite heart;

    public Label likes;

    private bool IsFriend => Haoyou.friendInfoDic.ContainsKey(friendInfo.id);

    public static void Open(FriendInfo? friend)
    {
        if (friend is null || WQUIManager.Instance?.OpenCustomDialog<FriendInfoDialogScript>() is not { } card)
            return;
        IconManager.PlaceFigure(card.figure, friend.face).Alive()?.GetInChildren<Figure>()?.Animation.CrossFade("wave");
        card.Setup(friend);
        // A chat or a list of members tells no more than who it is.
        if (!card.IsFriend)
            RankedPlayers.Find(friend.Uid, found =>
            {
                if (card != null)
                    card.Setup(friend with { sign = found.sign, likes = found.likes, guildId = found.guildId });
            });
    }

    /// <summary>Visits their farm or, from the market, their market. That visit begins at the car park if the player has one, too.</summary>
    public static void Visit(FriendInfo friend)
    {
        if (!OnTheFarm.IsFar)
            Haoyou.Visit(friend);
        else if (MarketVisitOthersManager.Visit(friend.Uid, MarketConst.ParkSysUnlock ? VisitFocusArea.Parks : VisitFocusArea.Market))
            WQUIManager.Instance?.CloseAllDialogs(immediately: false);
    }

    /// <summary>Visits their market. From the farm, the way there leads through the player's own.</summary>
    public static void VisitMarket(FriendInfo friend)
    {
        if (OnTheFarm.IsFar)
            Visit(friend);
        else
            MarketWay.Go(() => Visit(friend));
    }

    [Callable]
    public void OnMarket() => VisitMarket(friendInfo);

    [Callable]
    public void OnFarm() => Haoyou.Visit(friendInfo);

    [Callable]
    public void OnStall()
    {
        if (WQLevelManager.CurLevel < SeafarerManager_New.UnlockLevel)
            SeafarerManager_New.TellLocked();
        else
            WQUIManager.Instance?.OpenCustomDialog<FriendSellDialog>()?.Setup(friendInfo);
    }

    [Callable]
    public static void OnGift() => GiftsDialog.Open();

    [Callable]
    public void OnTalk() => Talk(friendInfo.Uid);

    public static void Talk(ulong uid) => TownSquare.Open(uid);

    /// <summary>Whether the player can write to somebody: only to friends, from the level of the square on.</summary>
    public static bool MayTalk(ulong uid) => FriendSystemManager.isFriend(uid) && WQLevelManager.CurLevel >= SocialFeature.LevelOfSquare;

    [Callable]
    public void OnBanner() => AllianceManager.OpenManagerOrLockedDialog(friendInfo.guildId);

    [Callable]
    public void OnLike()
    {
        if (friendInfo.IsPlayer)
            return;
        if (!FriendAppendBlobManager.LikePlayer((long)friendInfo.Uid))
            FriendAppendBlobManager.UnlikePlayer((long)friendInfo.Uid);
        ShowLikes();
        VisitState.ShowLikes();
    }

    [Callable]
    public void OnAddFriend()
    {
        addBtn.Active = false;
        Haoyou.AddFriend(this, friendInfo, ShowFriendship, ShowFriendship);
    }

    [Callable]
    public void OnDelete() => Haoyou.RemoveFriend(this, friendInfo, ShowFriendship);

    /// <summary>Opens the player's own wardrobe.</summary>
    [Callable]
    public static void OnTry() => WQUIManager.Instance?.OpenCustomDialog<QXCharactor>();

    [Callable]
    public void OnInvite() => FamilyInvite.Ask(friendInfo);

    private void Setup(FriendInfo friend)
    {
        friendInfo = friend;
        lblName.Text = friend.name;
        lblLevel.Text = $"{friend.level}";
        sign.Text = friend.sign;
        number.Text = friend.IsBuiltIn ? "" : GameText.Of("profile_number", friend.Uid);
        vip.Show(friend.vip);
        var tables = MarketConfManager.instance!;
        var market = tables.GetPlayerConfById((int)friend.Uid);
        shop.Active = OnTheFarm.IsFar && market is not null;
        if (shop.Active)
            PraiseMarks.Show(shopMarks, tables.GetMarketPriseLevelConfByPriseLevel(NeighbourMarket.PraiseLevelOf(market!)));
        var family = FamilyInfoMgr.Instance;
        var isRelative = friend.IsPlayer || family.mFamilyMember.Exists(member => member.id == friend.Uid);
        familyBtn.ShowInGrid(!isRelative && family.mFamilyInfo.name.Length > 0 && family.mSelf.job is FamilyJob.LEADER or FamilyJob.SECOND);
        var isInTheirMarket = MarketHud.isVisitMode && ParkSystemManager.Instance.FriendUid == friend.Uid;
        marketBtn.ShowInGrid(!friend.IsPlayer && !WQGameManager.VisitMode && (OnTheFarm.IsFar || market is not null) && !isInTheirMarket);
        banner.Owner.Active = false;
        if (friend.guildId.Length > 0 && AllianceManager.IsUnlocked)
            AllianceInfo.GetInfoFromServer(friend.guildId, (_, alliance) =>
            {
                if (this == null || alliance is null)
                    return;
                banner.Owner.Active = true;
                banner.Show(alliance.BannerIcon);
            });
        ShowLikes();
        ShowFriendship();
    }

    private void ShowLikes()
    {
        var isLiked = SocialManager.Instance?.IsLiked((long)friendInfo.Uid) == true;
        heart.SpriteName = isLiked ? "heart-on" : "heart-off";
        likes.Text = LocaleFormatter.formatNumber(friendInfo.likes + (isLiked ? 1 : 0));
    }

    private void ShowFriendship()
    {
        var known = Haoyou.friendInfoDic.GetValueOrDefault(friendInfo.id, friendInfo);
        place.Text = VLoc.T("Dialogs", IsFriend ? "PlayerCard_Friend" : "Valley_Profile_Note") ?? "";
        seen.Text = VLoc.T("Dialogs", known.online ? "PlayerCard_Home" : "PlayerCard_Out") ?? "";
        onlineMark.SpriteName = known.online ? "dot-online" : "dot-away";
        addBtn.Active = !IsFriend && !friendInfo.IsPlayer;
        talkBtn.ShowInGrid(IsFriend && (friendInfo.Uid != 0 || friendInfo.IsBuiltIn) && WQLevelManager.CurLevel >= SocialFeature.LevelOfSquare);
        var isOnTheirFarm = WQGameManager.VisitMode && NeighborVisitManager.curFriendInfo?.id == friendInfo.id;
        farmBtn.ShowInGrid(!friendInfo.IsPlayer && (IsFriend || !OnTheFarm.IsFar) && !isOnTheirFarm);
        stallBtn.ShowInGrid(IsFriend && WQLevelManager.CurLevel >= SeafarerManager_New.UnlockLevel);
        giftBtn.ShowInGrid(QXMiSocial.AppFriends.Values.Any(friend => friend.Qid == friendInfo.id));
        deleteBtn.Active = IsFriend && !friendInfo.IsBuiltIn;
    }
}
