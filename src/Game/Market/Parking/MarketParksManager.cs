namespace Shopvane;

/// <summary>The car park in front of a market: its bays, or a sign while it is closed.</summary>
public class MarketParksManager : Component
{
    private const float GateSeconds = 1.2f;

    private readonly List<MarketParkControl> bays = [];
    private SuperMarket market;
    private ulong parkUid;

    public MarketParkControl ParkPrefab;
    public SceneObject ParksContainer;
    public MarketParkTips ParkTipsPrefab;

    /// <summary>The bar of the gate, which turns around its post.</summary>
    public SceneObject gateBar;

    /// <summary>The sign of a closed car park; null when it is open.</summary>
    [Runtime] public MarketParkTips? ParkTips;

    private bool IsOwn => parkUid == (ulong)ParkSystemManager.SelfUid;

    /// <summary>Hides the car park in editions of the game that have none.</summary>
    public override void Awake() => Owner.Active = MarketConst.ParkOpen;

    public override void Start() => StartRoutine(Open());

    public override void OnDestroy()
    {
        MarketNotifications.MarketPriseLevel -= OpenWithPraise;
        MarketNotifications.ParkDataChange -= ParkDataChangeCallback;
    }

    /// <summary>Lifts the bar for a car, and lowers it behind it.</summary>
    public void OpenGate()
    {
        Turn(80f, 0f);
        Turn(0f, GateSeconds);

        void Turn(float angle, float after) =>
            Tween.Value(() => gateBar.LocalEuler.Z, z => gateBar.LocalEuler = gateBar.LocalEuler with { Z = z }, angle, 0.3f, gateBar).After(after);
    }

    private IEnumerator Open()
    {
        while (!WQEntityChunkManager.AllEntitiesLoaded)
            yield return null;
        market = GetInParents<SuperMarket>()!;
        parkUid = MarketHud.isVisitMode ? ParkSystemManager.Instance.FriendUid : (ulong)ParkSystemManager.SelfUid;
        ParkSystemServerManager.Instance!.Settle((long)parkUid);
        if (!MarketVisitOthersManager.UserParkUnlock(parkUid))
        {
            ParkTips = MarketTools.AddChild(ParkTipsPrefab, ParksContainer);
            ParkTips.Owner.LocalPosition = ParkSystemManager.GetParkTipsPosition(market.marketLevel);
        }
        else
        {
            if (!IsOwn)
                ParkSystemNpcManager.SimParkAI((long)parkUid);
            UpdateParksMsg();
            // From the entrance, the player sees both the bays and the shop.
            if (!IsOwn && MarketVisitOthersManager.FocusArea == VisitFocusArea.Parks)
                MarketSpringBg.Get(market.Bg)?.DoAction(market.GetInChildren<EntranceDoors>()?.Owner, 1f);
        }
        MarketNotifications.MarketPriseLevel += OpenWithPraise;
        MarketNotifications.ParkDataChange += ParkDataChangeCallback;
    }

    private void UpdateParksMsg()
    {
        ParkSystemServerManager.Instance!.UpdateParklots((long)parkUid);
        foreach (var park in IsOwn ? ParkSystemManager.Instance.SelfParks : ParkSystemManager.Instance.FriendParks)
        {
            if (bays.Find(bay => bay.m_park.id == park.id) is not { } bay)
            {
                bays.Add(bay = MarketTools.AddChild(ParkPrefab, ParksContainer));
                bay.Owner.LocalPosition = ParkSystemManager.GetParkPosition(park.id, market.marketLevel);
            }
            bay.SetUp(park, IsOwn ? ParkOwner.Self : ParkOwner.Friend);
        }
    }

    private void ParkDataChangeCallback(ulong uid)
    {
        if (uid == parkUid && ParkTips == null)
            UpdateParksMsg();
    }

    private void OpenWithPraise(int priseLevel)
    {
        if (!IsOwn || ParkTips == null || !MarketConst.ParkSysUnlock)
            return;
        DestroyNow(ParkTips.Owner);
        UpdateParksMsg();
        MarketTools.Notice("ParkOpened", 3f);
    }
}
