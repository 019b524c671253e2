namespace Shopvane;

/// <summary>Cards for all goods of a kind.</summary>
public class GridItemCreator_StoreHouseMenu : GridItemCreator<StoreHousePanelCell_Menu, MarketGoodConf>
{
    public int kind;

    protected override IEnumerable<MarketGoodConf> createIenumerator() => MarketConfManager.instance!.GetGoodsDatasByKind(kind);
}
