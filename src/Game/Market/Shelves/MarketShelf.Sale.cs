namespace Shopvane;

public partial class MarketShelf
{
    private const string FirstSale = "QST_FTUE_SuperMarket_04";

    public bool CanSell() => ShelfState() is MarketShelfState.HotSell or MarketShelfState.OnSell && cur_GoodsOffer is { remainNum: > 0 };

    /// <summary>Takes goods from the shelf: one for a customer, all of them for a star. False when there are none.</summary>
    /// <param name="starNpcId">The number of the star; -1 for everybody else.</param>
    public bool RefreshGoodsBuyAmount(MarketNpcBuyer buyer, int starNpcId)
    {
        if (cur_GoodsOffer is not { remainNum: > 0 } record)
            return false;
        var amount = starNpcId == -1 ? 1 : record.remainNum;
        WQEngineNotifications.RaiseDeed(DeedKind.GoodsSold, amount, record.id);

        record.remainNum -= amount;
        RefreshGoodsNum();
        SuperMarketMgr.PushSoldQueue(new MarketSoldUnit(buyer.Id, record.shelfId, record.id, amount, starNpcId));
        if (record.remainNum == 0)
        {
            // The notice would be in the way of a window or a tip, and the shelf itself shows that it is empty.
            if (MarketHud.showAllDoober && !Attention.IsCovered && !WQTooltip.IsShown)
                MarketTools.ShowMarketToaster(GameText.Of("ZShelfEmpty", MarketConfManager.GetGoodsKindDesc(cur_GoodsConf!)), 1.5f);
            SoldOut();
        }
        return true;
    }

    /// <summary>Marks the shelf as empty, which also ends a hot sale.</summary>
    public void SoldOut()
    {
        shelfOffer!.state = MarketShelfState.NONE;
        EndHotSale();
        shelfOffer.cur_goodId = -1;
        ShowGoods();
    }

    /// <summary>Lets a customer pay for the goods they carry, from whatever shelf. While the player is elsewhere, the money waits at the till.</summary>
    public static void SellOneGoods(MarketNpcBuyer buyer)
    {
        if (SuperMarketMgr.PopSoldQueue(buyer) is not { } soldUnit)
            return;
        MarketNotifications.RaiseNpcPayMarket();
        if (MarketHud.showAllDoober)
            AddCurrencyAndShowEffect(buyer, soldUnit);
        else
            soldUnit.isAtTill = true;
    }

    /// <summary>Takes what customers paid while the player was elsewhere.</summary>
    public static (int Goods, int Coins, int Praise, int Energy) EmptyTill()
    {
        var sum = (Goods: 0, Coins: 0, Praise: 0, Energy: 0);
        foreach (var unit in SuperMarketMgr.Instance.soldUnitDatas.FindAll(static u => u.isAtTill))
        {
            SuperMarketMgr.RemoveOneFromSoldQueue(unit);
            var (coins, praise, energy) = WorthOf(unit);
            sum = (sum.Goods + unit.sold_goods_Amound, sum.Coins + coins, sum.Praise + praise, sum.Energy + energy);
        }
        return sum;
    }

    /// <summary>What a customer pays for these goods, and what a star adds.</summary>
    public static (int Coins, int Praise, int Energy) WorthOf(MarketSoldUnit unit)
    {
        if (MarketConfManager.instance!.GetGoodDataById(unit.sold_goods_Id) is not { } goods)
            return default;
        var star = unit.star == -1 ? null : MarketConfManager.instance.marketStarNpcs.GetValueOrDefault(unit.star);
        var count = unit.sold_goods_Amound;
        return (
            (star?.addCoinValue ?? 0) + goods.sellPrice * count,
            (star?.addHeartValue ?? 0) + goods.rewardPrise * count,
            (star?.addEnergyValue ?? 0) + count);
    }

    /// <summary>
    /// Opens a purse for the customer. Coins come out as it opens, energy and praise as it
    /// closes. If the player leaves before that, the rest is settled from the sold unit.
    /// </summary>
    private static void AddCurrencyAndShowEffect(MarketNpcBuyer buyer, MarketSoldUnit soldUnit)
    {
        soldUnit.isPaying = true;
        var (coins, praise, energy) = WorthOf(soldUnit);
        // The lesson's first customer is so pleased that the shop gains a level.
        if (Lessons.IsOnRails() && MarketGuideManager.IsQuestActived(FirstSale))
            praise = MarketConfManager.instance!.GetPriseDataByPriseLevel(2);
        var givesEnergy = SuperMarket.CanAddEnergy();
        var isPraised = false;
        buyer.OpenWallet(OpenCoin, givesEnergy ? OpenEnergy : null, OpenPrise);

        void OpenCoin()
        {
            // The hall may have been replaced by a bigger one, and all payments settled with it.
            if (!SuperMarketMgr.Instance.soldUnitDatas.Contains(soldUnit))
                return;
            soldUnit.isCoinPaid = true;
            SuperMarketMgr.AddIncome(coins);
            if (WQUIManager.Instance == null)
            {
                InventoryHelper.AddItem("currency", "coin", coins, "SaleGoods");
                return;
            }
            MarketDoober.Burst(buyer.walletCom!.GetPosition(), "coin", coins);
            SuperMarket.Instance?.PlayCoinSound();
        }

        void OpenEnergy() => Fly(buyer, "market_energy", energy, 1, givesEnergy, () =>
        {
            if (isPraised || SuperMarketMgr.Instance.soldUnitDatas.Contains(soldUnit))
                SuperMarketMgr.AddEnergy(energy, excuteCallback: true);
        });

        void OpenPrise() => Fly(buyer, "market_prise", praise, 0, givesEnergy, () =>
        {
            // The market may have been settled while it flew.
            if (!SuperMarketMgr.RemoveOneFromSoldQueue(soldUnit))
                return;
            isPraised = true;
            SuperMarketMgr.AddPrise(praise, excuteCallback: true);
        });
    }

    /// <summary>A reward that flies from a customer to the HUD; it counts when it arrives.</summary>
    private static void Fly(MarketNpcBuyer buyer, string item, int amount, int index, bool isOneOfTwo, Action arrived)
    {
        // The purse may close when the player has just left for the farm.
        if (WQUIManager.Instance == null || !MarketHud.showAllDoober)
        {
            arrived();
            return;
        }
        var made = WQUIManager.Instance.CreateMyDoober(
            item, amount, buyer.Owner.Position with { Z = 0f }, 0f, grantImmediate: false, isOneOfTwo ? 2 : 1, index);
        var pickup = made.Get<MyDoober>()!;
        pickup.sourceTran = buyer.Owner;
        pickup.addInventory = false;
        pickup.staysNear = true;
        // "+1" beside its picture says enough.
        pickup.customDesc = "";
        // Every customer brings some: they must not cover the hall.
        pickup.maxScaleDivisor = 0.8f;
        pickup.ReachOutCallback = arrived;
    }
}
