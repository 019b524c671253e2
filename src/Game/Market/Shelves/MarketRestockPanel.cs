namespace Shopvane;

/// <summary>The window with all goods that a shelf can hold. Those that the player may sell come first, the most expensive ones at the top.</summary>
public class MarketRestockPanel : Component
{
    private const int TutorialCardInView = 3;

    public Label desc;
    public Grid grid;

    /// <summary>Shown while something lies on the shelf.</summary>
    public SceneObject btnClear;

    public Label? dimond;
    public Label? coin;
    public Label? levelLabel;
    public Label? restockNumLabel;

    [Runtime] public MarketShelf shelf;
    [Runtime] public MarketGoodItem? CurClickRestoreGood;

    public static MarketRestockPanel? Instance { get; private set; }

    public List<MarketGoodItem> goodItems => grid.Owner.GetAllInChildren<MarketGoodItem>();

    public override void Awake() => Instance = this;

    public override void Start()
    {
        WQEngineNotifications.ResourceChanged += OnResource;
        if (shelf == null)
            return;
        var conf = shelf.shelfConf!;
        desc.Text = GameText.Of($"LevleUp_{(MarketShelfType)shelf.Kind}");
        var offered = shelf.goods.Where(static goods => !GlobalConfigSingleton.IsHideShelfStock || StoreHouseManager.IsHaveStorage(goods));
        grid.Fill<MarketGoodItem, MarketGoodConf>(offered.OrderByDescending(static goods => goods.MaySell ? goods.sellPrice : 0), ShowCard);
        ShowMoney();
        levelLabel.Write(GameText.Of("ZLevel", (int)shelf.shelfOffer!.level));
        restockNumLabel.Write($"{conf.restockNum}");
        btnClear.Active = shelf.CanSell();
    }

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResource;

    [Callable]
    public void Close() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public void OnClear() => shelf.Clearance();

    /// <summary>Whether the market has too little praise for these goods.</summary>
    public static bool isCanAuthorize(MarketGoodConf goodsConf) => SuperMarketMgr.Instance.mPrise < goodsConf.unlockPrise;

    /// <summary>Brings the first goods that are still locked into view.</summary>
    public void adjustGoodsCardPosition()
    {
        var first = shelf.goods.FindIndex(Math.Min(TutorialCardInView, shelf.goods.Count), isCanAuthorize);
        if (first >= 0)
            Tween.X(grid.Owner, grid.Owner.LocalPosition.X - grid.cell.X * (first - TutorialCardInView), 1f);
    }

    public void OnConfirmRestockOrUnlockPrise() => SwitchCards(usable: false);

    public void OnConfirmRestockOrUnlockPriseEnd() => SwitchCards(usable: true);

    private void ShowCard(MarketGoodItem card, MarketGoodConf goods)
    {
        card.shelf = shelf;
        card.SetUp(goods, SuperMarketMgr.GetGoodData2ShelfData(goods.id, shelf.shelfConf!.id));
    }

    private void SwitchCards(bool usable)
    {
        foreach (var card in goodItems)
            if (card.Get<BoxCollider>() is { } collider)
                collider.Enabled = usable;
    }

    private void OnResource(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (itemName is "coin" or "key")
            ShowMoney();
    }

    private void ShowMoney()
    {
        dimond.Write($"{InventoryHelper.CountOf("key")}");
        coin.Write($"{InventoryHelper.CountOf("coin")}");
    }
}
