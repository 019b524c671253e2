using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Gives the market in a moment what a player earns in weeks.</summary>
public static class FullMarket
{
    /// <summary>Unwraps the gifts and fills every shelf. Shelves of the same kind get different goods.</summary>
    public static void Stock()
    {
        var market = SuperMarket.Instance!;
        foreach (var gift in market.AddedConstructLiwu)
            if (gift.Active)
                gift.Get<MarketConstructLiwu>()!.Onclickliwu();
        foreach (var shelf in market.shelfList)
            if (shelf.goods.Count > 0)
            {
                var goods = shelf.goods[shelf.shelfId % shelf.goods.Count];
                var record = SuperMarketMgr.GetGoodData2ShelfData(goods.id, shelf.shelfId)!;
                shelf.RestockFromStorage(goods, record, record.totalNum);
            }
    }

    /// <summary>Sets all shelves to one level, and gives every licence that praise allows. The scene shows it after a restart.</summary>
    public static void Furnish(int level)
    {
        foreach (var shelf in SuperMarket.Instance!.shelfList)
            shelf.shelfOffer!.level = (MarketShelfLevel)level;
        foreach (var goods in MarketConfManager.instance!.markeGoods.Where(static g => SuperMarketMgr.Instance.mPrise >= g.unlockPrise))
        {
            SuperMarketMgr.Instance.GiveLicence(goods.id);
            StoreHouseManager.DeliverBought(goods.id, StoreHouseManager.StockCount);
        }
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Opens all shops and houses, at different levels.</summary>
    public static void OpenStreet()
    {
        var buildings = SuperMarket.Instance!.Owner.GetAllInChildren<MarketBuilding>();
        for (var i = 0; i < buildings.Count; i++)
        {
            var data = buildings[i].Data;
            data.Level = data.Now!.maxLevel * (1 + i % 3) / 3;
            buildings[i].Improve(JzUpgradeType.Upgrade);
        }
    }

    /// <summary>Opens every bay of the car park, and lets a different car park in each.</summary>
    public static void FillCarPark()
    {
        SuperMarketMgr.AddPrise(20000, excuteCallback: true);
        var server = ParkSystemServerManager.Instance!;
        foreach (var bay in server.GetParksByUid(ParkSystemManager.SelfUid))
        {
            if (!bay.isUnlock)
                ParkSystemServerManager.UnlockParklot(bay);
            server.DoPark(server.BuyCar(bay.id, 1 + bay.id), bay, WQTime.CurrentUnix());
        }
    }
}
