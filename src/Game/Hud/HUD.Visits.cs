namespace Shopvane;

public partial class HUD
{
    /// <summary>The preference that is set once the player has been told about visits.</summary>
    public const string VisitGuideSeen = "OpenVisitFtueDialog";

    private const float LeaveSeconds = 2f;
    private const float CloudSeconds = 2.5f;
    private const int LevelOfGuests = 7;

    public SceneObject? addFriendBtn;
    public SceneObject? delFriendBtn;

    /// <summary>Shown when the visited player is a friend.</summary>
    public SceneObject? friendIcon;

    /// <summary>Holds what only friends may do.</summary>
    public SceneObject? stealBar;

    /// <summary>The buttons that lead to the friend's money tree and to the stall.</summary>
    public SceneObject? StealButton, StoreButton;

    private bool isGoingHome;

    private static string VisitedId => NeighborVisitManager.curFriendInfo?.id ?? "";

    /// <summary>Leaves the visited farm, only once even if the player presses twice.</summary>
    [Callable]
    public void GoHome()
    {
        if (!NeighborVisitManager.VisitsAllowed())
            return;
        MillStage.isCanSteal = true;
        if (isGoingHome || VisitState.Instance == null || WQGameStateManager.Instance?.CurrentState != VisitState.Instance)
            return;
        isGoingHome = true;
        CloudTransition.yunShow(isShowLoadingText: true, null);
        Invoke(nameof(GoBack), LeaveSeconds);
    }

    [Callable]
    public void GoBack()
    {
        isGoingHome = false;
        CloudTransition.yunDispear(CloudSeconds);
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        WQToaster.DismissAllToasters();
        if (VisitState.Instance != null)
            WQGameStateManager.Instance?.PopGameState(VisitState.Instance);
    }

    /// <summary>Picks everything that is ripe on the visited farm, as far as there is room for it.</summary>
    [Callable]
    public static void PickAll()
    {
        if (!MillStage.isCanSteal)
        {
            MillStage.TellStorageFull();
            return;
        }
        if (vistMillStages.Count == 0)
            Tell("visit_nothing_ripe");
        foreach (var stage in vistMillStages.ToArray())
            stage.OnTap();
    }

    /// <summary>Leads to the friend's money tree.</summary>
    [Callable]
    public static void OnStealButtonClick()
    {
        BouncyArrow.RemoveArrow();
        MoneyTreeScript.instance?.OnTap(showArrow: true);
    }

    [Callable]
    public void addFriend()
    {
        if (NeighborVisitManager.curFriendInfo is not { } friend)
            return;
        Show(addFriendBtn, false);
        Haoyou.AddFriend(this, friend, ShowFriendship, ShowFriendship);
    }

    [Callable]
    public void delFriend()
    {
        if (NeighborVisitManager.curFriendInfo is { } friend)
            Haoyou.RemoveFriend(this, friend, ShowFriendship);
    }

    [Callable]
    public static void Like() => NeighborVisitManager.IsNeighborLikedByMe = true;

    [Callable]
    public static void UnLike() => NeighborVisitManager.IsNeighborLikedByMe = false;

    [Callable]
    public static void ShowSpeedSeedVisitIntro() => NeighborVisitManager.ShowIntro(forceIt: true);

    /// <summary>Opens the stall of a friend. The player's level must be high enough to have one, too.</summary>
    [Callable]
    public static void OnStoreButtonClick()
    {
        BouncyArrow.RemoveArrow();
        if (WQLevelManager.CurLevel < SeafarerManager_New.UnlockLevel)
            SeafarerManager_New.TellLocked();
        else
            SeafarerManager_New.Request_GetFriend();
    }

    /// <summary>Shows at the beginning of a visit what the player may do there.</summary>
    private void WelcomeVisitor()
    {
        if (!NeighborVisitManager.isGoVisit || addFriendBtn == null)
            return;
        NeighborVisitManager.isGoVisit = false;
        PointAtNews();
        IntroduceVisits();
        ShowFriendship();
    }

    /// <summary>Points at what the player's new level has brought to visits.</summary>
    private void PointAtNews()
    {
        var level = WQLevelManager.CurLevel;
        var (button, seen) = level == 5 ? (StealButton, "LimitVisitStealBtn")
            : level == SeafarerManager_New.UnlockLevel ? (StoreButton, "LimitVisitShopBtn") : (null, "");
        if (button == null || Prefs.GetString(seen).Length > 0)
            return;
        Prefs.SetString(seen, "Limited");
        BouncyArrow.AttachArrow(button, ArrowDirection.Down, 0.1f, 0f);
    }

    /// <summary>Explains visits, once, to a player who has been on one before and has reached a higher level.</summary>
    private static void IntroduceVisits()
    {
        var before = Prefs.GetInt("VisitIndex");
        Prefs.SetInt("VisitIndex", before + 1);
        if (before == 0 || WQLevelManager.CurLevel <= LevelOfGuests || Prefs.GetString(VisitGuideSeen).Length > 0 || WQUIManager.Instance is not { } ui)
            return;
        ui.QueueDialog(ui.GetCustomDialogTemplate("VisitGuide"), static _ => Prefs.SetString(VisitGuideSeen, "Visited"));
    }

    /// <summary>Shows what the player may do here. Friends may pick what is ripe, and a friendship can also begin or end during the visit.</summary>
    private void ShowFriendship()
    {
        if (!WQGameManager.VisitMode || addFriendBtn == null)
            return;
        var (isFriend, isBuiltIn) = (NeighborVisitManager.isFriend, VisitedId == FriendInfo.BuiltInId);
        Show(addFriendBtn, !isFriend);
        Show(delFriendBtn, isFriend && !isBuiltIn);
        Show(friendIcon, isFriend && !isBuiltIn);
        Show(stealBar, isFriend);
    }

    private static void OnEntitiesLoaded()
    {
        if (CloudTransition.flag)
            CloudTransition.yunDispear(Lessons.IsFTUEActive() ? CloudSeconds : 1f, isMoveCamera: true);
    }

    private static void Tell(string key) => ToasterHelper.ShowInfoToaster(GameText.Of(key), 1.5f);
}
