namespace Shopvane;

/// <summary>A customer: chooses goods, walks to their shelf, queues, pays and leaves; then waits in the pool for the next visit.</summary>
public partial class MarketNpcBuyer : Component, ICharacter
{
    private const string GuideQuest = "QST_FTUE_SuperMarket_03";

    /// <summary>Whoever comes and goes within sight does so softly.</summary>
    private const float FadeSeconds = 0.35f;

    /// <summary>Holds the figure; turned to face the way.</summary>
    public SceneObject AvatarParent;

    /// <summary>False in a friend's market.</summary>
    [Runtime] public bool InMarket_Self = true;

    /// <summary>The friend's market; none in the own one.</summary>
    [Runtime] public SuperMarket? CurMarket;

    /// <summary>The figure's template, below prefabs/characters.</summary>
    [Runtime] public string? RoleBuyerPrefab;

    [Runtime] public IBuyerState? cur_State;
    [Runtime] public MarketGoodConf? targetBuy;
    [Runtime] public MarketShelf? targetShelf;

    /// <summary>Where the customer came from.</summary>
    [Runtime] public MarketWaypoint? BornPoint;

    [Runtime] public MarketPathWaypoint? prePoint;
    [Runtime] public MarketPathWaypoint? currentPoint;
    [Runtime] public MarketPathWaypoint? targetPoint;
    [Runtime] public MarketPathWaypoint? orientPoint;

    /// <summary>In UI units a second.</summary>
    [Runtime] public float speed = 20f;

    [Runtime] public float animSpeed = 1f;
    [Runtime] public bool hasPay;

    /// <summary>The cashier has begun with this customer.</summary>
    [Runtime] public bool payQueue;

    /// <summary>The shelf had the wanted goods.</summary>
    [Runtime] public bool buySuccess;

    /// <summary>Asks for something that no shelf holds.</summary>
    [Runtime] public bool BuyerUnrestock;

    /// <summary>Led out of a house by the tutorial.</summary>
    [Runtime] public bool HouseGuideBuyer;

    /// <summary>Led to the breakfast shop by the tutorial.</summary>
    [Runtime] public bool ShopGuideBuyer;

    [Runtime] public bool isNpcInMarket;
    [Runtime] public Action? buyerComlete;

    public int gender { get; set; }

    /// <summary>The figure.</summary>
    public SceneObject? AnimAvatar { get; private set; }

    public Animation? Anim { get; private set; }

    /// <summary>One of the customers that the market counts; from the choice of goods to the door.</summary>
    public bool IsCountedIn { get; private set; }

    /// <summary>Lives in a house of the street.</summary>
    public bool IsResident => BornPoint.Alive()?.Location == MarketLocation.House;

    /// <summary>The market in which the customer walks.</summary>
    public SuperMarket Market => CurMarket != null ? CurMarket : SuperMarket.Instance!;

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

    public override void FixedUpdate() => cur_State?.Process(this);

    public override void Update()
    {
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
    /// In rush hour everybody in the own market hurries, and a friend's customers only seem to; whom a lesson waits for walks briskly at all times.
    /// </summary>
    public virtual void SetPace(MarketMode mode)
    {
        var isRush = mode == MarketMode.Burst;
        var rate = isRush && InMarket_Self ? MarketConst.NPC_burstRate : ShopGuideBuyer ? MarketConst.NPC_guideRate : MarketConst.NPC_normalRate;
        SetPace(MarketConst.NPC_Speed * rate, !isRush ? 1f : InMarket_Self ? 4f : 1.5f);
    }

    protected void SetPace(float walking, float moving)
    {
        (speed, animSpeed) = (walking, moving);
        if (Anim != null && Anim.Leading is { } state)
            state.Speed = animSpeed;
    }

    /// <summary>Begins another visit of a customer who waits in the pool.</summary>
    public void PopOutPool()
    {
        BornPoint = InMarket_Self ? Market.GetBornPoint() : Rng.Pick(Market.BornPos);
        currentPoint = SuperMarket.Mode() == MarketMode.Burst ? Rng.Pick(Market.BurstBornPos) : BornPoint;
        Owner.Position = currentPoint!.Owner.Position;
        StartProcedure();
    }

    /// <summary>Ends the visit and waits for the next.</summary>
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

    /// <summary>Turns a customer on the way to a shelf to another one; false for everybody else.</summary>
    public bool ReComputePath(MarketWaypoint hotSellPoint) => cur_State is BuyerGotoBuy walk && walk.ReComputePath(hotSellPoint);

    /// <summary>Puts the next leg of the visit in place of the present one.</summary>
    public void ChangeState(IBuyerState next)
    {
        cur_State = next;
        next.Enter(this);
    }

    /// <summary>How to face on the way between two waypoints.</summary>
    public Vector3 GetPathDirection(string from, string to) => MarketConfManager.GetPathDirection(from, to, Market.marketLevel);

    /// <summary>Calls back after some seconds, whatever the customer does by then.</summary>
    public static IEnumerator DelayShowTip(Action callback, float seconds)
    {
        yield return Wait.Seconds(seconds);
        callback();
    }

    /// <summary>Counts the customer as one who walks in the market.</summary>
    public void CountIn()
    {
        if (IsCountedIn)
            return;
        IsCountedIn = true;
        MarketTools.CountBuyers(InMarket_Self, 1);
    }

    /// <summary>Once for each visit, wherever the customer leaves.</summary>
    public void CountOut()
    {
        if (!IsCountedIn)
            return;
        IsCountedIn = false;
        MarketTools.CountBuyers(InMarket_Self, -1);
    }

    internal void Face(float yaw) => AvatarParent.LocalEuler = new Vector3(0f, yaw, 0f);

    /// <summary>Where a waypoint lies in the space in which the customers walk.</summary>
    internal Vector3 PlaceOf(MarketPathWaypoint point) => Owner.Parent is { } ground ? ground.ToLocal(point.Owner.Position) : point.Owner.Position;

    /// <summary>One physics step on a straight line.</summary>
    internal void StepTowards(Vector3 place)
    {
        var way = place - Owner.LocalPosition;
        var distance = way.Length();
        if (distance > 0f)
            Owner.LocalPosition += way / distance * (Clock.FixedDelta * speed);
    }

    /// <summary>The tutorial holds the market's first customers by the hand.</summary>
    protected static bool IsGuided => Lessons.IsOnRails() && !MarketGuideManager.IsQuestCompleted(GuideQuest);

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
            MarketTools.SetNpcSuit(AnimAvatar.GetInChildren<PlayerSuitClothHelper.PlayerSuitCloth>(true), gender);
        }
        ModelInitEnd();
    }

    protected virtual void ModelInitEnd() => ChooseIntentBuy();

    /// <summary>The figure stays for a moment, while the customer waits for the next visit already.</summary>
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
        foreach (var renderer in Owner.GetAllInChildren<Renderer>(true))
            renderer.Enabled = !isDecorate;
    }
}
