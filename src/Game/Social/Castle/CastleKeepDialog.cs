namespace Shopvane;

/// <summary>Shows who helps on the farm: friends, prized animals, and knights whom allies lend.</summary>
public sealed class CastleKeepDialog : Component
{
    /// <summary>How many of the knights who have gone home are still shown.</summary>
    private const int MostExpired = 3;

    public Checkbox defaultTab, knightsTab;
    public SceneObject friendsPage, knightsPage, knightUnlockedPage, notInAllianceGroup, bannerPlace;
    public Grid heroGrid, animalGrid, knightGrid;
    public Label heroesCount, LikesLabel, knightUnlockedInfoLabel, notInAllianceLabel, allianceLabel;
    public AllianceBanner banner;

    public static void Open()
    {
        if (WQLevelManager.CurLevel < RanklistPanel.FamilyLevel)
            ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "CastleKeep_Locked", "level", RanklistPanel.FamilyLevel) ?? "");
        else
            WQUIManager.Instance?.OpenCustomDialog<CastleKeepDialog>();
    }

    public override void Start()
    {
        defaultTab.OnChanged = _ => ShowPage();
        WQGameNotifications.HeroRosterUpdate += Show;
        AllianceManager.CurrentAllianceChanged += Show;
        var animals = WQProtoDatabase.All<ProtoRuin>().Where(static record => record.ruinType == RuinType.PrizedAnimal);
        animalGrid.Fill<CastleKeepAnimalCard, ProtoRuin>(animals, (card, record) => card.Setup(record, this));
        var likes = SocialManager.Instance?.NumFriendsWhoLikeMe ?? 0;
        LikesLabel.Text = VLoc.T2("Dialogs", "Farmhouse_likes", "amount", likes, "likes", VLoc.TK("Dialogs", "Farmhouse_likes_Like", count: likes)) ?? "";
        Show();
        ShowPage();
    }

    public override void OnDestroy()
    {
        WQGameNotifications.HeroRosterUpdate -= Show;
        AllianceManager.CurrentAllianceChanged -= Show;
    }

    public void Close() => WQUIManager.CloseDialog(Owner);

    /// <summary>Takes the player to something on the farm.</summary>
    public static void GoTo(System.Numerics.Vector3 place) => OnTheFarm.Go(() => WQRtsCameraController.FocusCameraAt(place, null));

    public void Invite() => WQUIManager.Instance?.OpenCustomDialog<FriendInvitationDialog>()?.Setup(Show);

    /// <summary>Opens the alliance's chat, where members ask for knights.</summary>
    [Callable]
    public void OnGoToAllianceChatClick()
    {
        if (!AllianceManager.InAlliance)
        {
            OnJoinAllianceClick();
            return;
        }
        Close();
        AllianceChatPanel.Open();
    }

    [Callable]
    public void OnJoinAllianceClick()
    {
        if (AllianceManager.IsUnlocked)
            Close();
        AllianceManager.OpenManagerOrLockedDialog();
    }

    private void ShowPage()
    {
        friendsPage.Active = defaultTab.IsOn;
        knightsPage.Active = !defaultTab.IsOn;
    }

    private void Show()
    {
        if (this == null || HeroManager.Instance is not { } heroes)
            return;
        var friends = heroes.FriHeroList;
        heroesCount.Text = VLoc.T2("Dialogs", "CastleKeep_Count", "count", friends.Count, "most", FriendInvitationCell.MostGuests) ?? "";
        var places = friends.Count < FriendInvitationCell.MostGuests ? friends.Append<HeroBehavior?>(null) : friends;
        heroGrid.Fill<CastleKeepCard, HeroBehavior?>(places, (card, hero) => card.Setup(hero, this));
        ShowAlliance(heroes.VisitingHeroes.FindAll(static hero => !hero.IsFriend));
    }

    private void ShowAlliance(List<HeroBehavior> knights)
    {
        var alliance = AllianceManager.CurrentAlliance;
        bannerPlace.Active = alliance is not null;
        if (alliance is not null)
            banner.Show(alliance.BannerIcon);
        allianceLabel.Text = VLoc.T("Dialogs", alliance is null ? "Embassy_Title" : "Alliances_Mine") ?? "";
        // A player who has left an alliance keeps the knights that are here.
        knightUnlockedPage.Active = alliance is not null || knights.Count > 0;
        notInAllianceGroup.Active = !knightUnlockedPage.Active;
        notInAllianceLabel.Text = (AllianceManager.IsUnlocked
            ? VLoc.T("Dialogs", "CastleKeep_FromAllies")
            : VLoc.T2("Dialogs", "AllianceLockedPanel_LevelRequired", "level", AllianceManager.AllianceEligibilityLevel)) ?? "";
        knightUnlockedInfoLabel.Text = VLoc.T("Dialogs", knights.FindLast(static hero => hero.IsFreeKnight) switch
        {
            { IsExploring: true } => "CastleKeep_UsedFirstKnight",
            { IsSpent: true } => "CastleKeep_KnightCompletedExploration",
            _ => "CastleKeep_HowToUseKnights",
        }) ?? "";
        var expired = knights.Where(static hero => hero.CurrentState == HeroState.EXPIRED).Take(MostExpired);
        var here = knights.Where(static hero => hero.CurrentState != HeroState.EXPIRED).Concat(expired).ToList();
        var room = Math.Max(0, AllianceKnightsManager.MaxKnightsAllowed - AllianceKnightsManager.NumKnights);
        var freePlaces = Enumerable.Range(0, room).Select(static place => ((HeroBehavior?)null, place));
        knightGrid.Fill<CastleKeepKnightCard, (HeroBehavior? Knight, int Place)>(
            here.Select(static knight => ((HeroBehavior?)knight, 0)).Concat(freePlaces),
            (card, one) => card.Setup(one.Knight, one.Place == 0 ? room : 0, this));
    }
}
