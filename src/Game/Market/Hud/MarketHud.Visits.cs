namespace Shopvane;

/// <summary>On a visit the HUD shows the friend's market. The own one goes on out of sight.</summary>
public partial class MarketHud
{
    private float backCamSize = 1f;

    /// <summary>A friend's market is on the screen.</summary>
    public static bool isVisitMode { get; private set; }

    /// <summary>What only the own market needs.</summary>
    public SceneObject[] ownParts = [];

    /// <summary>Whose market this is, and the way home.</summary>
    public SceneObject[] visitParts = [];

    public Label? otherLevel, otherName;

    [Runtime] public SuperMarket? friend_Market;

    /// <summary>Goes to the friend's market that was read last.</summary>
    public void Visit()
    {
        // His till has nothing to do with the player's: what waits there is fetched on the way home.
        CancelInvoke(nameof(EmptyTill));
        CloudTransition.Cover(ShowVisit);
    }

    private void ShowVisit()
    {
        if (!isVisitMode)
        {
            backCamSize = WQUIManager.Instance!.HudCamera!.size;
            PutMarketAside();
            CelebrateLater();
        }
        CloseFriendMarket();
        isVisitMode = true;
        ShowsRewards.Value = false;
        OpenSuperMarket(SuperMarketMgr.Instance.someoneMarketLevel);
        Init();
        WQEngineNotifications.RaiseEnterSuperMarket(true);
    }

    private void LeaveVisit()
    {
        MarketNotifications.RaiseVisitMarketPark(false);
        CloseFriendMarket();
        isVisitMode = false;
        ShowsRewards.Value = true;
        PutMarket(-Aside);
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
