namespace Shopvane;

/// <summary>
/// A shelf of the market. It holds one kind of goods at a time, is filled from the storehouse, lets customers take from it, and
/// turns what they pay into coins, praise and energy. Its state is kept in the records of <see cref="SuperMarketMgr"/>.
/// </summary>
public partial class MarketShelf : Component
{
    private const int FirstShelfId = 1000;

    /// <summary>The number of the shelf in the records and tables. Those of the player's own market begin at 1000.</summary>
    public int shelfId;

    /// <summary>Menus, bubbles and windows of the shelf are attached here.</summary>
    public SceneObject? shanXingPos;

    /// <summary>Where customers stand to take goods; the waypoint of the shelf's own name unless set.</summary>
    public MarketWaypoint? wayPoint;

    /// <summary>Shows the shelf's level.</summary>
    public Label? levelIcon;

    public ShelfGoods? goodsView;

    [Runtime] public MarketShelfLevelConf? shelfConf;
    [Runtime] public MarketShelfData? shelfOffer;

    /// <summary>The goods on the shelf. When they are sold out, the last ones stay here.</summary>
    [Runtime] public MarketGoodConf? cur_GoodsConf;
    [Runtime] public MarketShelfGoodData? cur_GoodsOffer;

    /// <summary>How many goods the last restock brought.</summary>
    [Runtime] public int stockCount;

    private bool isNew;

    /// <summary>Whether the shelf is in a friend's market. Noted at the start, because the player's own shelves go on working during a visit.</summary>
    private bool isVisited;

    /// <summary>All goods that the shelf can carry at its level.</summary>
    public List<MarketGoodConf> goods { get; } = [];

    public int Kind => shelfOffer?.kind ?? shelfConf?.kind ?? 0;

    public MarketShelfState ShelfState() => shelfOffer?.state ?? MarketShelfState.NONE;

    public override void Awake()
    {
        if (goodsView == null)
            goodsView = GetInChildren<ShelfGoods>(includeInactive: true);
        if (wayPoint == null)
            wayPoint = GetInParents<SuperMarket>()?.PathMgr.Owner.Find(Owner.Name)?.Get<MarketWaypoint>();
        Init();
        CheckFtueQuest();
        UpdateGoodsDataByPriseChange();
        if (isNew)
            StockFirstTime();
        ShowGoods();
        if (shelfOffer is null)
            return;
        if (shelfOffer.state == MarketShelfState.HotSell)
        {
            ShowHotsellQipao();
            ShowHotsellEffect();
        }
        RefreshShelfState();
    }

    public override void Start()
    {
        MarketNotifications.ClickNewOperation += CloseOldOperation;
        MarketNotifications.MarketPraise += OnPraise;
        MarketNotifications.MarketProgressEvt += SetShelfPickWindow;
        Pointer.Tapped += CloseMenuBeside;
        if (shelfOffer is { state: MarketShelfState.RestockEnd })
            shelfOffer.state = MarketShelfState.OnSell;
    }

    public override void OnDestroy()
    {
        MarketNotifications.ClickNewOperation -= CloseOldOperation;
        MarketNotifications.MarketPraise -= OnPraise;
        MarketNotifications.MarketProgressEvt -= SetShelfPickWindow;
        Pointer.Tapped -= CloseMenuBeside;
    }

    /// <summary>Finds the shelf's records. A new shelf gets its first ones.</summary>
    public void Init()
    {
        var tables = MarketConfManager.instance!;
        var model = SuperMarketMgr.Instance;
        List<MarketShelfGoodData> goodsRecords;
        isVisited = MarketHud.isVisitMode;
        if (isVisited)
        {
            shelfOffer = model.someoneShelfDatas.Find(s => s.id == shelfId);
            if (shelfOffer is null)
                return;
            shelfConf = tables.GetShelfLevelDataByIdLevel(shelfOffer.id, (int)shelfOffer.level);
            goodsRecords = model.someoneShelfGoodsDatas;
        }
        else
        {
            if (shelfId < FirstShelfId)
                return;
            shelfOffer = model.GetShelfDataById(shelfId);
            shelfConf = tables.GetShelfLevelDataByIdLevel(shelfId, Math.Max(1, (int)(shelfOffer?.level ?? MarketShelfLevel.LEVEL1)));
            if (shelfConf is null)
            {
                Log.Error($"There is no shelf {shelfId} in the tables");
                return;
            }
            isNew = shelfOffer is null;
            shelfOffer ??= SuperMarketMgr.AddShelfData(shelfConf.id, shelfConf.kind);
            goodsRecords = model.shelfGoodsDatas;
        }
        cur_GoodsOffer ??= goodsRecords.Find(g => g.shelfId == shelfId && g.id == shelfOffer.cur_goodId)
            ?? goodsRecords.FindAll(g => g.shelfId == shelfId && g.restockEndTime > 0).MaxBy(static g => g.restockEndTime);
        if (cur_GoodsOffer is not null)
            cur_GoodsConf ??= tables.GetGoodDataById(cur_GoodsOffer.id);
    }

    public void UpdateGoodsDataByPriseChange()
    {
        if (shelfConf is not null)
            UpdateGoodsDataByLevelUp();
    }

    /// <summary>Adds the goods that the shelf's level brings. Those listed before stay.</summary>
    public void UpdateGoodsDataByLevelUp()
    {
        foreach (var offered in shelfConf!.goodData)
            if (!goods.Exists(g => g.id == offered.goodId) && MarketConfManager.instance!.GetGoodDataById(offered.goodId) is { } conf)
                goods.Add(conf);
        if (isVisited)
            return;
        foreach (var conf in goods)
            SuperMarketMgr.AddGoodData2ShelfData(conf.id, shelfId);
        InitShelfGoodsDatas();
    }

    /// <summary>Sets how many fit on the shelf, which is the same for all goods.</summary>
    public void InitShelfGoodsDatas()
    {
        foreach (var conf in goods)
            if (SuperMarketMgr.GetGoodData2ShelfData(conf.id, shelfConf!.id) is { } record)
                record.totalNum = shelfConf.restockNum;
    }

    /// <summary>Stocks some shelves of a new market, so that the first customers find something to buy.</summary>
    private void StockFirstTime()
    {
        if (!GlobalConfigSingleton.config.FirstStockedShelves.Contains(shelfId) || goods.Find(g => !g.needAuthorize) is not { } first)
            return;
        cur_GoodsConf = first;
        cur_GoodsOffer = SuperMarketMgr.GetGoodData2ShelfData(first.id, shelfId)!;
        cur_GoodsOffer.remainNum = stockCount = cur_GoodsOffer.totalNum;
        shelfOffer!.cur_goodId = first.id;
        shelfOffer.state = MarketShelfState.OnSell;
    }

    private void OnPraise(int praise) => UpdateGoodsDataByPriseChange();
}
