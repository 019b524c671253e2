using System.Globalization;

namespace Shopvane;

public static partial class MarketTools
{
    private const float WallDecorationScale = 0.6f;

    /// <summary>The name and the picture of a prize; both are empty for an unknown one.</summary>
    /// <param name="_commodityID">An item, or a number within the category.</param>
    /// <param name="uiSeize">How the picture is scaled.</param>
    public static void GetIcon(CommodityCategory _category, string _commodityID, out string commodityIDName, out string commodityIDIcon, out Vector3 uiSeize)
    {
        (commodityIDName, commodityIDIcon, uiSeize) = ("", "", Vector3.One);
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(_commodityID) is { } item)
        {
            (commodityIDName, commodityIDIcon) = (item.GetItemName() ?? "", item.icon ?? "");
            return;
        }
        if (!int.TryParse(_commodityID, CultureInfo.InvariantCulture, out var id))
            return;
        switch (_category)
        {
            case CommodityCategory.Inventory:
                // The setting names a currency, whose picture may have another name.
                string currency = WQProtoDatabase.GetSetting(_commodityID)!;
                commodityIDName = GameText.Of(currency);
                commodityIDIcon = Currency.IconOf(currency);
                break;
            case CommodityCategory.Prop when IAPManager_New.StoreCurrencyList.Find(row => row.id == id) is { items: [var first, ..] } row:
                (commodityIDName, commodityIDIcon) = (GameText.Of(first.key), row.icon);
                break;
            case CommodityCategory.Goods when MarketConfManager.instance!.GetGoodDataById(id) is { } goods:
                (commodityIDName, commodityIDIcon) = (goods.NameForCureentLanguage(), goods.IconForCurrentLanguage());
                break;
            case CommodityCategory.Decoration when MarketConfManager.GetDecoration(id) is { } decoration:
                (commodityIDName, commodityIDIcon, uiSeize) = (decoration.name, decoration.icon ?? "", ScaleOf(decoration));
                break;
        }
    }

    /// <summary>Hands over a prize of the lucky draw at once. All other prizes go through <see cref="Prizes"/>.</summary>
    public static void Give(CommodityCategory category, int id, int amount)
    {
        var item = $"{id}";
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item) is not null)
        {
            InventoryHelper.Currency?.Add(item, amount, "", allowMaxOverflow: true);
            return;
        }
        switch (category)
        {
            case CommodityCategory.Inventory when WQProtoDatabase.GetSetting(item) is { } currency:
                InventoryHelper.Currency?.Add(currency, amount, "", allowMaxOverflow: true);
                break;
            case CommodityCategory.Prop when IAPManager_New.StoreCurrencyList.Find(row => row.id == id)?.items is [var first, ..]:
                InventoryHelper.Currency?.Add(first.key, amount, "", allowMaxOverflow: true);
                break;
            case CommodityCategory.Goods when MarketConfManager.instance!.GetGoodDataById(id) is not null:
                SuperMarketMgr.Instance.GiveLicence(id);
                break;
            case CommodityCategory.Decoration when MarketConfManager.GetDecoration(id) is not null:
                SuperMarketMgr.Instance.AddDecorate(id, amount);
                break;
        }
    }

    private static Vector3 ScaleOf(MarketDecorateConf decoration)
    {
        if ((decoration.localScale ?? "").Split(',') is not [var x, var y, var z])
            return Vector3.One;
        var scale = new Vector3(XMLNode.ToFloat(x), XMLNode.ToFloat(y), XMLNode.ToFloat(z));
        return decoration.kind == (int)DecorateType.Wall ? scale * new Vector3(WallDecorationScale, WallDecorationScale, 1f) : scale;
    }
}
