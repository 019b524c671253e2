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
        StrollTime = getNpcConfig().strollTime;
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

    public void RetargetTargetShelf()
    {
        if ((ShelfFor(getNpcConfig().preferecesItemGood) ?? Market.shelfList.FirstOrDefault()) is { } shelf)
            Choose(shelf, shelf.cur_GoodsConf ?? getNpcConfig().preferecesItemGood);
    }

    /// <summary>What the star would buy now: the favourite goods, or others of that kind where the shop has outgrown them.</summary>
    public static MarketGoodConf? WishOf(MarketStarNpcConf star) =>
        ShelfFor(star.preferecesItemGood) is { } shelf && shelf.CanSell() ? shelf.cur_GoodsConf : star.preferecesItemGood;

    /// <summary>The fullest shelf with the favourite goods, else the fullest with others of their kind.</summary>
    private static MarketShelf? ShelfFor(MarketGoodConf? favourite) =>
        SuperMarket.Instance.Alive()?.shelfList.Where(shelf => shelf.Kind == favourite?.kind)
            .MaxBy(shelf => shelf.CanSell() ? (shelf.cur_GoodsConf == favourite, shelf.cur_GoodsOffer!.remainNum) : default);

    /// <summary>Turns to the fullest shelf; false when all are empty.</summary>
    public bool TryRetarget()
    {
        var shelf = Market.shelfList.Where(s => s.cur_GoodsOffer is { remainNum: > 0 }).MaxBy(s => s.cur_GoodsOffer!.remainNum);
        if (shelf == null)
            return false;
        Choose(shelf, shelf.cur_GoodsConf);
        return true;
    }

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
