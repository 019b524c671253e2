namespace Shopvane;

/// <summary>A goods in the storehouse: how much of it, what it will bring, and a way to throw some away.</summary>
public class StoreHousePanelCell_Storage : GridItemCreatorCellBase<StoreHouseManager.StoreHouseGoods>, IComparable<StoreHousePanelCell_Storage>
{
    /// <summary>The order of the kinds 0 to 5 when all are shown.</summary>
    private static readonly int[] power = [0, 4, 3, 1, 2, 5];

    public Label NameText;
    public Label CountText;
    public Sprite Sp;
    public Label sellTotalPrice;

    public override void GridItemCellSetUp(StoreHouseManager.StoreHouseGoods param)
    {
        base.GridItemCellSetUp(param);
        if (param.GetGoods() is not { } goods)
            return;
        NameText.Text = goods.NameForCureentLanguage();
        CountText.Text = param.GoodsCount.ToString();
        sellTotalPrice.Text = LocaleFormatter.formatNumber(param.GoodsCount * goods.sellPrice);
        Sp.SetSpriteToFit(goods.IconForCurrentLanguage());
    }

    public int CompareTo(StoreHousePanelCell_Storage? other)
    {
        if (m_param.GetGoods() is not { } goods || other?.m_param.GetGoods() is not { } others)
            return 0;
        return goods.kind == others.kind ? goods.sellPrice.CompareTo(others.sellPrice) : power[goods.kind].CompareTo(power[others.kind]);
    }

    [Callable]
    public void OnClickDelectCountSelector()
    {
        if (StoreHouseStockPanel.instance != null)
            StoreHouseStockPanel.instance.CountSelector.ShowCountSelector(
                count => m_param.AddCount(-count), m_param.GoodsCount, m_param.GetGoods()?.NameForCureentLanguage() ?? "");
    }
}
