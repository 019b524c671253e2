namespace Shopvane;

/// <summary>A customer: chooses goods, walks to their shelf, queues, pays and leaves; then waits in the pool for the next visit.</summary>
public partial class MarketNpcBuyer : MarketMover, ICharacter
{
    private const string GuideQuest = "QST_FTUE_SuperMarket_04";

    /// <summary>How long a figure takes to fade in or out.</summary>
    private const float FadeSeconds = 0.35f;

    /// <summary>Holds the figure and is turned to face the way.</summary>
    public SceneObject AvatarParent;

    /// <summary>False in a friend's market.</summary>
    [Runtime] public bool InMarket_Self = true;

    /// <summary>The friend's market that the customer walks in; null in the player's own.</summary>
    [Runtime] public SuperMarket? CurMarket;

    /// <summary>The figure's template, below prefabs/characters.</summary>
    [Runtime] public string? RoleBuyerPrefab;

    [Runtime] public IBuyerState? cur_State;
    [Runtime] public MarketGoodConf? targetBuy;
    [Runtime] public MarketShelf? targetShelf;

    /// <summary>The waypoint where the customer came from.</summary>
    [Runtime] public MarketWaypoint? BornPoint;

    [Runtime] public MarketPathWaypoint? prePoint;
    [Runtime] public MarketPathWaypoint? currentPoint;
    [Runtime] public MarketPathWaypoint? targetPoint;
    [Runtime] public MarketPathWaypoint? orientPoint;

    [Runtime] public float animSpeed = 1f;
    [Runtime] public bool hasPay;

    /// <summary>Whether the cashier has started to serve this customer.</summary>
    [Runtime] public bool payQueue;

    /// <summary>Whether the customer got the wanted goods.</summary>
    [Runtime] public bool buySuccess;

    /// <summary>Whether the customer asks for something that no shelf holds.</summary>
    [Runtime] public bool BuyerUnrestock;

    /// <summary>Whether the tutorial let this customer come out of a house.</summary>
    [Runtime] public bool HouseGuideBuyer;

    /// <summary>Whether the tutorial sends this customer to the breakfast shop.</summary>
    [Runtime] public bool ShopGuideBuyer;

    [Runtime] public bool isNpcInMarket;
    [Runtime] public Action? buyerComlete;

    public int gender { get; set; }

    /// <summary>The customer's figure; null between visits.</summary>
    public SceneObject? AnimAvatar { get; private set; }

    public Animation? Anim { get; private set; }

    /// <summary>Whether the market counts this customer, which it does from the choice of goods until the customer leaves.</summary>
    public bool IsCountedIn { get; private set; }

    /// <summary>Whether the customer came out of a house of the street.</summary>
    public bool IsResident => BornPoint.Alive()?.Location == MarketLocation.House;

    /// <summary>The market in which the customer walks.</summary>
    public SuperMarket Market => CurMarket != null ? CurMarket : SuperMarket.Instance!;

    /// <summary>Whether the tutorial still guides the first customers of the market.</summary>
    protected static bool IsGuided => Lessons.IsOnRails() && !MarketGuideManager.IsQuestCompleted(GuideQuest);

    public override void Start()
    {
        MarketNotifications.DecorateEditorMode += DecorateEditorModeCallback;
        (videoRate, welfareRate, energyRate) = (itemDooberRate[VideoSlot], itemDooberRate[WelfareSlot], itemDooberRate[(int)ShopPayCategory.market_energy]);
        gladAgainIn = GlobalConfigSingleton.StarInCustomerRewardInterval;
        if (SuperMarket.Instance == null)
            Destroy(Owner);
        else if (cur_State == null)
            StartProcedure();
    }

    public override void FixedUpdate()
    {
        base.FixedUpdate();
        cur_State?.Process(this);
    }

    public override void Update()
    {
        base.Update();
        StepBubble();
        StepStarVisit();
    }

    public override void OnDestroy()
    {
        MarketNotifications.DecorateEditorMode -= DecorateEditorModeCallback;
        CountOut();
    }

    /// <summary>Begins a visit.</summary>
    public virtual void StartProcedure()
    {
        var market = SuperMarket.Instance!;
        if (!IsGuided)
            market.CountVisit();
        Owner.Active = true;
        Owner.Name = (InMarket_Self ? "Buyer_" : "Buyer_Others_") + market.BuyerIndex;
        gender = Rng.Range(0, 100) > 49 ? 1 : 0;
        SetPace(SuperMarket.Mode());
        LoadNpcBuyer();
    }

    /// <summary>
    /// Sets the walking speed. In rush hour everybody in the player's own market hurries; in a friend's, only their legs move faster. The customer
    /// of the breakfast lesson always walks briskly.
    /// </summary>
    public virtual void SetPace(MarketMode mode)
    {
        var isRush = mode == MarketMode.Burst;
        var rate = isRush && InMarket_Self ? MarketConst.NPC_burstRate : ShopGuideBuyer ? MarketConst.NPC_guideRate : MarketConst.NPC_normalRate;
        SetPace(MarketConst.NPC_Speed * rate, !isRush ? 1f : InMarket_Self ? 4f : 1.5f);
    }

    /// <summary>Begins another visit of a customer who waits in the pool.</summary>
    public void PopOutPool()
    {
        BornPoint = InMarket_Self ? Market.GetBornPoint() : Rng.Pick(Market.BornPos);
        currentPoint = SuperMarket.Mode() == MarketMode.Burst ? Rng.Pick(Market.BurstBornPos) : BornPoint;
        Owner.Position = currentPoint!.Owner.Position;
        StartProcedure();
    }

    /// <summary>Ends the visit. The customer waits in the pool for the next one.</summary>
    public virtual void PushInPool()
    {
        EndProcedure();
        Owner.Active = false;
    }

    public void EndProcedure()
    {
        CountOut();
        cur_State = null;
        currentPoint = targetPoint = prePoint = orientPoint = null;
        targetBuy = null;
        targetShelf = null;
        BornPoint = null;
        hasPay = isNpcInMarket = HouseGuideBuyer = ShopGuideBuyer = false;
        buyerComlete = null;
        HideBubbles();
        FadeAway();
        AnimAvatar = null;
        Anim = null;
    }

    /// <summary>Sends a customer who is on the way to a shelf to another one. False when it is too late, or the customer is doing something else.</summary>
    public bool ReComputePath(MarketWaypoint hotSellPoint) => cur_State is BuyerGotoBuy walk && walk.ReComputePath(hotSellPoint);

    /// <summary>Ends the current state and begins the next one.</summary>
    public void ChangeState(IBuyerState next)
    {
        cur_State = next;
        next.Enter(this);
    }

    /// <summary>The figure's rotation on the way between two waypoints.</summary>
    public Vector3 GetPathDirection(string from, string to) => MarketConfManager.GetPathDirection(from, to, Market.marketLevel);

    /// <summary>Calls back after this many seconds, whatever the customer is doing by then.</summary>
    public static IEnumerator DelayShowTip(Action callback, float seconds)
    {
        yield return Wait.Seconds(seconds);
        callback();
    }

    /// <summary>Stops counting this customer. Further calls during the same visit do nothing.</summary>
    public void CountOut()
    {
        if (!IsCountedIn)
            return;
        IsCountedIn = false;
        MarketTools.CountBuyers(InMarket_Self, -1);
    }

    internal void Face(float yaw) => AvatarParent.LocalEuler = new Vector3(0f, yaw, 0f);

    /// <summary>Turns away from the player, to the shelves at the back of the hall.</summary>
    internal void FaceShelf() => Face(0f);

    /// <summary>The position of a waypoint, in the coordinates of the ground that the customers walk on.</summary>
    internal Vector3 PlaceOf(MarketPathWaypoint point) => Owner.Parent is { } ground ? ground.ToLocal(point.Owner.Position) : point.Owner.Position;

    protected void SetPace(float walking, float moving)
    {
        (speed, animSpeed) = (walking, moving);
        if (Anim != null && Anim.Leading is { } state)
            state.Speed = animSpeed;
    }

    protected virtual void LoadNpcBuyer()
    {
        if (InMarket_Self && (HouseGuideBuyer || ShopGuideBuyer || (Lessons.IsOnRails() && MarketGuideManager.IsQuestActived(GuideQuest))))
            RoleBuyerPrefab = MarketTools.guideNpcBuyerPrefab;
        else
            RoleBuyerPrefab = MarketTools.GetRolePrefabByGender(gender);
        LoadComplete(WQAssetManager.Load<SceneObject>("prefabs/characters/" + RoleBuyerPrefab));
    }

    protected void LoadComplete(SceneObject? template)
    {
        if (template != null)
        {
            AnimAvatar = MarketTools.AddChild(template, AvatarParent);
            AnimAvatar.LocalPosition = Vector3.Zero;
            Anim = AnimAvatar.GetInChildren<Animation>();
            if (AnimAvatar.Get<Figure>() is { } figure)
            {
                figure.color = Color.White.WithAlpha(0f);
                Tween.Alpha(figure, 1f, FadeSeconds);
            }
            MarketTools.SetNpcSuit(AnimAvatar.GetInChildren<PlayerSuitClothHelper.PlayerSuitCloth>(includeInactive: true), gender);
        }
        ModelInitEnd();
    }

    protected virtual void ModelInitEnd() => ChooseIntentBuy();

    /// <summary>Counts the customer as one who walks in the market.</summary>
    private void CountIn()
    {
        if (IsCountedIn)
            return;
        IsCountedIn = true;
        MarketTools.CountBuyers(InMarket_Self, 1);
    }

    /// <summary>Leaves the figure behind to fade out, while the customer already waits for the next visit.</summary>
    private void FadeAway()
    {
        if (AnimAvatar == null)
            return;
        var place = new SceneObject("Gone", Owner.Parent) { Layer = Owner.Layer, LocalPosition = Owner.LocalPosition };
        place.Add<Stands>();
        AnimAvatar.SetParent(place);
        if (AnimAvatar.Get<Figure>() is { } figure)
            Tween.Alpha(figure, 0f, FadeSeconds);
        Destroy(place, FadeSeconds);
    }

    private void DecorateEditorModeCallback(bool isDecorate)
    {
        foreach (var renderer in Owner.GetAllInChildren<Renderer>(includeInactive: true))
            renderer.Enabled = !isDecorate;
    }
}
