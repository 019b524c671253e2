namespace Shopvane;

/// <summary>The window of the goods that can be ordered, by kind, with the orders on their way below.</summary>
public class StoreHousePanel : Component, IHardwareBackButtonHandler
{
    /// <summary>The tab that is open at first.</summary>
    public SceneObject DefaultSelectTab;

    /// <summary>The tabs of the kinds 1 to 5.</summary>
    public SceneObject[] ItemTable = [];

    /// <summary>The marks on the tabs, shown when nothing of the kind is left.</summary>
    public SceneObject[] RedPoint = [];

    public Label StorageCountText;
    public Grid goods;
    public DraggablePanel list;
    public StoreHouseCountSelector CountSelector;

    private MarketGoodConf? selected;

    public static StoreHousePanel? instance { get; private set; }

    /// <summary>The cards of the kind that is shown.</summary>
    public List<StoreHousePanelCell_Menu> Cards => goods.Owner.GetAllInChildren<StoreHousePanelCell_Menu>();

    public override void Awake()
    {
        instance = this;
    }

    public override void Start()
    {
        DefaultSelectTab.SendMessage("OnClick");
        RefreshStorageCount();
        StoreHouseManager.OnStoreHouseStorageCountChange += OnCount;
        StoreHouseManager.OnStoreHouseStockEnds += OnStock;
        StoreHouseManager.OnStoreHouseStockGoods += OnStock;
        StoreHouseManager.OnStoreHouseExpand += RefreshStorageCount;
        if (selected is not null)
            StartRoutine(ShowSelected());
    }

    public override void OnDestroy()
    {
        StoreHouseManager.OnStoreHouseStorageCountChange -= OnCount;
        StoreHouseManager.OnStoreHouseStockEnds -= OnStock;
        StoreHouseManager.OnStoreHouseStockGoods -= OnStock;
        StoreHouseManager.OnStoreHouseExpand -= RefreshStorageCount;
    }

    /// <summary>Lets the window open at these goods. Must be called right after it was opened.</summary>
    public void SelectItem(MarketGoodConf wanted)
    {
        selected = wanted;
        DefaultSelectTab = ItemTable[wanted.kind - 1];
    }

    [Callable]
    public void UpdateItemForType(int kind)
    {
        // Goods never change places in the list. A large shop hardly orders what it began with, so the list opens at the most expensive goods.
        var all = MarketConfManager.instance!.GetGoodsDatasByKind(kind);
        goods.Fill<StoreHousePanelCell_Menu, MarketGoodConf>(all, static (card, conf) => card.SetUp(conf));
        list.ResetPosition();
        var dearest = all.FindLastIndex(static goods => goods.MaySell);
        if (dearest >= goods.perLine)
            UIDragPanelHelper.SpringPanelItemCenter(list, Cards[dearest].Owner);
    }

    [Callable]
    public static void ShowMoreRoom() => StoreHouseManager.ShowStoreHouseExpandPanel();

    [Callable]
    public static void ShowStorage() => StoreHouseManager.ShowStoreHouseStockPanel();

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags) => CountSelector.OnHardwareBackButtonPressed(ref flags);

    public void RefreshStorageCount()
    {
        StorageCountText.Text = StoreHouseManager.RoomText;
        for (var i = 0; i < RedPoint.Length; i++)
            RedPoint[i].Active = !StoreHouseManager.HaveStorageCountByKind(i + 1) && MaySell(i + 1);
    }

    private static bool MaySell(int kind) => MarketConfManager.instance!.markeGoods.Exists(goods => goods.kind == kind && goods.MaySell);

    private IEnumerator ShowSelected()
    {
        yield return Wait.Frames(5);
        var cell = Cards.Find(c => c.cur_conf == selected);
        if (cell == null)
            yield break;
        cell.SelectGuidEffect.Show(true);
        UIDragPanelHelper.SpringPanelItemCenter(list, cell.Owner);
    }

    private void OnCount(StoreHouseManager.StoreHouseGoods changed, int delta) => RefreshStorageCount();

    private void OnStock(StoreHouseManager.StockProgress stock) => RefreshStorageCount();
}
