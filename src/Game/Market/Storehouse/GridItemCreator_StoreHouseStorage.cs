namespace Shopvane;

/// <summary>A cell for each goods that lies in the storehouse.</summary>
public class GridItemCreator_StoreHouseStorage : GridItemCreator<StoreHousePanelCell_Storage, StoreHouseManager.StoreHouseGoods>
{
    /// <summary>Only goods of this kind; all below 0.</summary>
    public int kind = -1;

    protected override IEnumerable<StoreHouseManager.StoreHouseGoods> createIenumerator() =>
        StoreHouseManager.StoreHouseStorageList.Where(g => g.GoodsCount > 0 && IsShown(g));

    protected override void Register() => StoreHouseManager.OnStoreHouseStorageCountChange += OnCount;

    protected override void UnRegister() => StoreHouseManager.OnStoreHouseStorageCountChange -= OnCount;

    private bool IsShown(StoreHouseManager.StoreHouseGoods goods) => kind < 0 || goods.GetGoods()?.kind == kind;

    private void OnCount(StoreHouseManager.StoreHouseGoods goods, int delta)
    {
        if (!IsShown(goods))
            return;
        var cell = ContainsItem(goods);
        if (goods.GoodsCount < 1)
            DeleteSingleItem(goods);
        else if (cell == null)
            CreateSingleItem(goods, sort: true);
        else
            cell.GridItemCellSetUp(goods);
    }
}
