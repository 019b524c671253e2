namespace Shopvane;

/// <summary>A star on a visit: comes by car, greets, looks around, takes all goods of a shelf, pays and drives away.</summary>
public class MarketStarNpcBuyer : MarketNpcBuyer, INPCStroll
{
    private const string bornPoint = "nearpos1";

    /// <summary>A short visit keeps the stage as well: what she brings, such as a new praise level, is told afterwards.</summary>
    private const double LeastSecondsOnStage = 60.0;

    private static readonly PerRun<double> cameAt = new(static () => double.NegativeInfinity);

    /// <summary>The sign with the star's name.</summary>
    public Sprite? NPCNameText;

    /// <summary>What hides while the star sits in the car.</summary>
    public SceneObject VisableNode;

    private MarketStarNpcTaskItem taskItem = null!;

    /// <summary>The line of sight for which the fans have chosen their places.</summary>
    private float fansYaw = float.NaN;

    /// <summary>The star made last; may be gone.</summary>
    public static MarketStarNpcBuyer? instance { get; private set; }

    /// <summary>The player looks at a star, and at nothing else.</summary>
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

    /// <summary>Where there is nothing to buy yet, the star has a look at the shelf for the favourite goods.</summary>
    public void RetargetTargetShelf()
    {
        var favourite = getNpcConfig().preferecesItemGood;
        if (!TryRetarget() && (Market.shelfList.Find(shelf => shelf.Kind == favourite?.kind) ?? Market.shelfList.FirstOrDefault()) is { } empty)
            Choose(empty, favourite);
    }

    /// <summary>Turns to what the star likes best of all that is there; false when all shelves are empty.</summary>
    public bool TryRetarget()
    {
        if (BestFor(getNpcConfig().preferecesItemGood, Market) is not { } shelf)
            return false;
        Choose(shelf, shelf.cur_GoodsConf);
        return true;
    }

    /// <summary>The favourite goods, or what the shop sells of their kind, now or as soon as the shelf is filled.</summary>
    public static MarketGoodConf? WishOf(MarketStarNpcConf star)
    {
        var favourite = star.preferecesItemGood;
        if (SuperMarket.Instance.Alive() is not { } market)
            return favourite;
        return BestFor(favourite, market) is { } shelf && shelf.Kind == favourite?.kind ? shelf.cur_GoodsConf
            : market.shelfList.Find(shelf => shelf.Kind == favourite?.kind)?.StockedGoods ?? favourite;
    }

    /// <summary>A shelf with the favourite goods comes first, then one with others of their kind, then any; the fullest of them.</summary>
    private static MarketShelf? BestFor(MarketGoodConf? favourite, SuperMarket market) => market.shelfList.Where(static shelf => shelf.CanSell())
        .MaxBy(shelf => (shelf.cur_GoodsConf == favourite, shelf.Kind == favourite?.kind, shelf.cur_GoodsOffer!.remainNum));

    /// <summary>Stars say their own lines, and carry no presents.</summary>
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

    /// <summary>The visit has begun already, in the car.</summary>
    protected override void ModelInitEnd()
    {
    }

    private void Choose(MarketShelf shelf, MarketGoodConf? goods)
    {
        targetShelf = shelf;
        targetBuy = goods;
        targetPoint = shelf.wayPoint;
    }
}
