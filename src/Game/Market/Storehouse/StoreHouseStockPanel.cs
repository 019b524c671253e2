namespace Shopvane;

/// <summary>The window that shows what is in the storehouse.</summary>
public class StoreHouseStockPanel : Component, IHardwareBackButtonHandler
{
    private const int AllKinds = -1;

    /// <summary>The position of each of the kinds 0 to 5 in the list.</summary>
    private static readonly int[] places = [0, 4, 3, 1, 2, 5];

    public SceneObject DefaultSelectTab;
    public Label StorageCountText;
    public Grid goods;
    public StoreHouseCountSelector CountSelector;

    private int kind = AllKinds;

    public static StoreHouseStockPanel? instance { get; private set; }

    public override void Awake()
    {
        instance = this;
    }

    public override void Start()
    {
        DefaultSelectTab.SendMessage("OnClick");
        Refresh();
        StoreHouseManager.OnStoreHouseStorageCountChange += OnCount;
        StoreHouseManager.OnStoreHouseExpand += Refresh;
    }

    public override void OnDestroy()
    {
        StoreHouseManager.OnStoreHouseStorageCountChange -= OnCount;
        StoreHouseManager.OnStoreHouseExpand -= Refresh;
    }

    [Callable]
    public void UpdateItemForType(int goodsKind)
    {
        kind = goodsKind;
        ShowGoods();
    }

    [Callable]
    public void OnTabStorageClicked() => UpdateItemForType(AllKinds);

    [Callable]
    public static void OnExpandStorageAmountClicked() => StoreHouseManager.ShowStoreHouseExpandPanel();

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags) => CountSelector.OnHardwareBackButtonPressed(ref flags);

    private void ShowGoods()
    {
        var shown =
            from stored in StoreHouseManager.StoreHouseStorageList
            let conf = stored.GetGoods()
            where stored.GoodsCount > 0 && conf is not null && (kind == AllKinds || conf.kind == kind)
            orderby places[conf.kind], conf.sellPrice
            select stored;
        goods.Fill<StoreHousePanelCell_Storage, StoreHouseManager.StoreHouseGoods>(shown, static (card, stored) => card.SetUp(stored));
    }

    private void Refresh() => StorageCountText.Text = StoreHouseManager.RoomText;

    private void OnCount(StoreHouseManager.StoreHouseGoods changed, int delta)
    {
        Refresh();
        ShowGoods();
    }
}
