namespace Shopvane;

/// <summary>Visits to friends: the HUD shows their market, while the player's own goes on out of sight.</summary>
public partial class MarketHud
{
    private float backCamSize = 1f;

    /// <summary>The parts of the HUD that only the player's own market needs.</summary>
    public SceneObject[] ownParts = [];

    /// <summary>The parts of the HUD that are only shown during a visit, such as the owner's name and the way home.</summary>
    public SceneObject[] visitParts = [];

    public Label? otherLevel, otherName;

    [Runtime] public SuperMarket? friend_Market;

    /// <summary>Whether a friend's market is on the screen.</summary>
    public static bool isVisitMode { get; private set; }

    /// <summary>Opens the friend's market that was loaded last.</summary>
    public void Visit()
    {
        // The player's own till is emptied on the way home.
        CancelInvoke(nameof(EmptyTill));
        CloudTransition.Travel(ShowVisit);
    }

    private void ShowVisit()
    {
        // If it can't be read, the player stays.
        _ = HallOf(SuperMarketMgr.Instance.someoneMarketLevel);
        if (!isVisitMode)
        {
            backCamSize = WQUIManager.Instance!.HudCamera!.size;
            PutMarketAside();
            LevelUpShow.Alive()?.Owner.Show(false);
        }
        CloseFriendMarket();
        isVisitMode = true;
        OpenSuperMarket(SuperMarketMgr.Instance.someoneMarketLevel);
        Init();
        WQEngineNotifications.RaiseEnterSuperMarket(true);
    }

    private void LeaveVisit()
    {
        MarketNotifications.RaiseVisitMarketPark(false);
        CloseFriendMarket();
        isVisitMode = false;
        PutMarket(-MarketConst.SuperMarketClosePos_X);
        Invoke(nameof(EmptyTill), CloudSeconds);
        WQUIManager.Instance!.HudCamera!.size = backCamSize;
        MarketDragBg.instance?.ComputeBorder(backCamSize, SuperMarket.LeastCameraSize, SuperMarket.LargestCameraSize);
        Init();
        WQEngineNotifications.RaiseEnterSuperMarket(true);
    }

    private void CloseFriendMarket()
    {
        if (friend_Market != null)
            WQUIManager.CloseDialog(friend_Market.Owner, immediately: true);
        friend_Market = null;
    }

    private void ShowVisitParts()
    {
        foreach (var part in ownParts)
            part.Active = !isVisitMode;
        foreach (var part in visitParts)
            part.Active = isVisitMode;
        if (isVisitMode && otherLevel != null)
            otherLevel.Text = $"{(int)SuperMarketMgr.Instance.someoneMarketLevel}";
    }
}
