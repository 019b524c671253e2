namespace Shopvane;

/// <summary>What lies in the storehouse.</summary>
public class StoreHouseStockPanel : Component
{
    private const int AllKinds = -1;

    public static StoreHouseStockPanel? instance { get; private set; }

    public SceneObject DefaultSelectTab;
    public Label StorageCountText;
    public GridItemCreator_StoreHouseStorage StoreHouseStorageCreator;
    public StoreHouseCountSelector CountSelector;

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
    public void UpdateItemForType(int kind) => Show(kind, false);

    [Callable]
    public void OnTabStorageClicked() => Show(AllKinds, true);

    [Callable]
    public void OnExpandStorageAmountClicked() => StoreHouseManager.ShowStoreHouseExpandPanel();

    [Callable]
    public void OnClose() => WQUIManager.Instance?.CloseDialog(Owner);

    private void Show(int kind, bool sort)
    {
        StoreHouseStorageCreator.kind = kind;
        StoreHouseStorageCreator.CreateGrid(sort: sort);
    }

    private void Refresh() => StorageCountText.Text = $"{StoreHouseManager.TotalItemCount}/{StoreHouseManager.GetStorageCountForLevel()}";

    private void OnCount(StoreHouseManager.StoreHouseGoods goods, int delta) => Refresh();
}
