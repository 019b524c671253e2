namespace Shopvane;

/// <summary>A star on a visit: comes by car, greets, looks around, takes all goods of a shelf, pays and drives away.</summary>
public class MarketStarNpcBuyer : MarketNpcBuyer, INPCStroll
{
    private const string bornPoint = "nearpos1";

    /// <summary>How long a star keeps the player's attention at least. News such as a new praise level waits until then, even if the visit is short.</summary>
    private const double LeastSecondsOnStage = 60.0;

    private static readonly PerRun<double> cameAt = new(static () => double.NegativeInfinity);

    /// <summary>The sign with the star's name.</summary>
    public Sprite? NPCNameText;

    /// <summary>The parts that are hidden while the star sits in the car.</summary>
    public SceneObject VisableNode;

    private MarketStarNpcTaskItem taskItem = null!;

    /// <summary>The direction in which the star looked when the fans chose their places.</summary>
    private float fansYaw = float.NaN;

    /// <summary>The star who came last, if any. The object may have been destroyed.</summary>
    public static MarketStarNpcBuyer? instance { get; private set; }

    /// <summary>Whether a star has the player's attention, so that other news has to wait.</summary>
    public static bool HasStage => instance.Alive() != null || Clock.RealTime - cameAt.Value < LeastSecondsOnStage;

    [Runtime] public float StrollTime { get; set; } = 20f;

    public override void Awake() => instance = this;

    public override void Update()
    {
        base.Update();
        var manager = MarketStarNpcManager.Instance!;
        if (MarketStarNpcManager.isStarNpcInMarket)
            manager.UpdateFanClickBubble();
        else if (cur_State is StarBuyerGotoBuy)
            manager.UpdateFanTalkTip();
        var yaw = AvatarParent.LocalEuler.Y;
        if (yaw == fansYaw || !GlobalConfigSingleton.StarFansSurround)
            return;
        fansYaw = yaw;
        manager.ResetFansTarget(yaw);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        MarketStarNpcManager.isStarNpcInMarket = false;
        if (MarketStarNpcManager.Instance != null)
            MarketStarNpcManager.Instance.curRuning = false;
    }

    public void Setup(MarketStarNpcTaskItem item)
    {
        taskItem = item;
        cameAt.Value = Clock.RealTime;
        Owner.Name = "Star_" + item.NpcID;
        NPCNameText.SetSpriteToFit(getNpcConfig().nameIcon);
        // The first star of all goes straight to the shelf: the player waits to see what happens.
        StrollTime = MarketStarNpcManager.IsFirstVisit ? 0f : getNpcConfig().strollTime;
        currentPoint = BornPoint = Market.PathMgr.targetPoints.Find(point => point.Owner.Name == bornPoint) ?? Market.NearBornPos[0];
        Owner.Position = currentPoint.Owner.Position;
        RetargetTargetShelf();
        StartProcedure();
    }

    public void StartLogic() => ChangeState(new StarBuyerEnter());

    public int getStarNpcId() => taskItem.NpcID;

    public MarketStarNpcConf getNpcConfig() => taskItem.npcConfig;

    public bool getNpcPaused() => taskItem.pause;

    public void SetTaskState(StarNpcTaskState state) => taskItem.TaskState = state;

    /// <summary>Chooses a shelf to go to. When all are empty, the star has a look at the one for the favourite goods.</summary>
    public void RetargetTargetShelf()
    {
        var favourite = getNpcConfig().preferecesItemGood;
        if (!TryRetarget() && (Market.shelfList.Find(shelf => shelf.Kind == favourite?.kind) ?? Market.shelfList.FirstOrDefault()) is { } empty)
            Choose(empty, favourite);
    }

    /// <summary>Chooses the shelf with the goods that the star likes best. False when all shelves are empty.</summary>
    public bool TryRetarget()
    {
        if (BestFor(getNpcConfig().preferecesItemGood, Market) is not { } shelf)
            return false;
        Choose(shelf, shelf.cur_GoodsConf);
        return true;
    }

    /// <summary>What a star would buy: the favourite goods, or what the shop has of their kind, on the shelf or in the storehouse.</summary>
    public static MarketGoodConf? WishOf(MarketStarNpcConf star)
    {
        var favourite = star.preferecesItemGood;
        if (SuperMarket.Instance.Alive() is not { } market)
            return favourite;
        return BestFor(favourite, market) is { } shelf && shelf.Kind == favourite?.kind ? shelf.cur_GoodsConf
            : market.shelfList.Find(shelf => shelf.Kind == favourite?.kind)?.StockedGoods ?? favourite;
    }

    /// <summary>Says a line of the star's own. The lines and presents of other customers are switched off below.</summary>
    public void ShowBubble(string text, float seconds) => Speak(text, seconds);

    public override void ShowBubble(
        NpcBubbleType npcType, NpcBubbleKey key, bool showText, string spriteName, bool showIcon, int odds, float bubbleExitsTime, string xxxContent)
    {
    }

    public override void TryShowClickBubble()
    {
    }

    public override void StartProcedure()
    {
        SetPace(SuperMarket.Mode());
        LoadNpcBuyer();
    }

    protected override void LoadNpcBuyer() => LoadComplete(WQAssetManager.Load<SceneObject>(getNpcConfig().prefab ?? ""));

    /// <summary>Does nothing, because the visit has already begun, in the car.</summary>
    protected override void ModelInitEnd()
    {
    }

    /// <summary>The best shelf for a star: one with the favourite goods, or else others of their kind, or else any. Among equal ones, the fullest.</summary>
    private static MarketShelf? BestFor(MarketGoodConf? favourite, SuperMarket market) => market.shelfList.Where(static shelf => shelf.CanSell())
        .MaxBy(shelf => (shelf.cur_GoodsConf == favourite, shelf.Kind == favourite?.kind, shelf.cur_GoodsOffer!.remainNum));

    private void Choose(MarketShelf shelf, MarketGoodConf? goods)
    {
        targetShelf = shelf;
        targetBuy = goods;
        targetPoint = shelf.wayPoint;
    }
}
