namespace Shopvane;

/// <summary>A cell for each place for orders, and the button for the next one behind them.</summary>
public class GridItemCreator_StoreHouseStock : GridItemCreator<StoreHousePanelCell_Stock, int>
{
    public float cellWidth = 118f;

    public Vector3 PlaceOf(int index) => Vector3.UnitX * (cellWidth * index);

    public StoreHousePanelCell_Stock AddSlot(int index)
    {
        var cell = CreateSingleItem(index, rePosition: false);
        PlaceLast();
        return cell;
    }

    protected override IEnumerable<int> createIenumerator() => Enumerable.Range(0, StoreHouseManager.StockUnlockCount);

    protected override void createFunc(StoreHousePanelCell_Stock cell, int param)
    {
        base.createFunc(cell, param);
        cell.Owner.LocalPosition = PlaceOf(param);
        PlaceLast();
    }

    protected override void Register() => StoreHouseManager.OnStoreHouseStockSlotUnlock += OnUnlock;

    protected override void UnRegister() => StoreHouseManager.OnStoreHouseStockSlotUnlock -= OnUnlock;

    private void OnUnlock(int index) => AddSlot(index);

    private void PlaceLast()
    {
        foreach (var last in KeepLastSibling)
            if (last != null)
            {
                last.LocalPosition = PlaceOf(StoreHouseManager.StockUnlockCount);
                last.Active = StoreHouseManager.StockUnlockCount < StoreHouseManager.StockMaxCount;
            }
    }
}
