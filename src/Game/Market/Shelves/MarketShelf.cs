namespace Shopvane;

/// <summary>
/// A shelf of the market. It carries one goods at a time, is filled from the storehouse, lets customers take from it, and turns what
/// they pay into coins, praise and energy. What it knows is kept in records of <see cref="SuperMarketMgr"/>.
/// </summary>
public partial class MarketShelf : Component
{
    private const int FirstShelfId = 1000;

    /// <summary>Chooses the shelf's records and design rows; those of the own market begin at 1000.</summary>
    public int shelfId;

    /// <summary>Menus, bubbles and windows of the shelf hang here.</summary>
    public SceneObject? shanXingPos;

    /// <summary>Where customers stand to take goods; the waypoint of the shelf's own name unless set.</summary>
    public MarketWaypoint? wayPoint;

    /// <summary>Shows the shelf's level.</summary>
    public Label? levelIcon;

    public ShelfGoods? goodsView;

    [Runtime] public MarketShelfLevelConf? shelfConf;
    [Runtime] public MarketShelfData? shelfOffer;

    /// <summary>The goods on the shelf; they stay known when it is sold out.</summary>
    [Runtime] public MarketGoodConf? cur_GoodsConf;
    [Runtime] public MarketShelfGoodData? cur_GoodsOffer;

    /// <summary>How many the last restock brought.</summary>
    [Runtime] public int stockCount;

    private bool isNew;

    /// <summary>A friend's. The own shelves stay there, and are upgraded, while the player visits him.</summary>
    private bool isVisited;

    /// <summary>All goods that the shelf can carry at its level.</summary>
    public List<MarketGoodConf> goods { get; } = [];

    public int Kind => shelfOffer?.kind ?? shelfConf?.kind ?? 0;

    public MarketShelfState ShelfState() => shelfOffer?.state ?? MarketShelfState.NONE;

    public override void Awake()
    {
        if (goodsView == null)
            goodsView = GetInChildren<ShelfGoods>(true);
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
            ShowHotsellQipao();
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

    /// <summary>Finds the shelf's records, or begins them.</summary>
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

    /// <summary>Takes in the goods that the shelf's level brings; goods once listed stay.</summary>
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

    /// <summary>Every goods has the whole shelf.</summary>
    public void InitShelfGoodsDatas()
    {
        foreach (var conf in goods)
            if (SuperMarketMgr.GetGoodData2ShelfData(conf.id, shelfConf!.id) is { } record)
                record.totalNum = shelfConf.restockNum;
    }

    /// <summary>A new player's market isn't all empty: there is something to buy for the first customers.</summary>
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
