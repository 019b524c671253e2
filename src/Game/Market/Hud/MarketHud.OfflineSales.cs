namespace Shopvane;

/// <summary>What the market earned while nobody watched.</summary>
public partial class MarketHud
{
    private const string OfflineReason = "OfflineSales";
    private const float ToastSeconds = 2f, StreetNewsSeconds = 4f;

    /// <summary>Praise that the market has already, so that closing the game loses none, and that the player has not yet seen arrive.</summary>
    private int praiseOnItsWay;

    public void ShowOffLineSoldCollect()
    {
        var pending = MarketDataManager.Instance!;
        var (praise, coins) = (pending.offline_prise, pending.offline_coins);
        if (praise < 1)
        {
            MarketTools.Notice("VNoOffline", ToastSeconds);
            return;
        }
        (pending.offline_prise, pending.offline_coins) = (0, 0);
        AddPraiseOnItsWay(praise);
        SuperMarketMgr.AddIncome(coins);
        GameCenter.SendPageTypeLog(2, "9", $"离线获{praise}好评", "");
        GameCenter.SendPageTypeLog(2, "9", $"离线收入{coins}金币", "");
        // On their way until the player has seen them: closing the game now loses nothing.
        InventoryHelper.Doobers?.Add("coin", coins, OfflineReason);
        var ui = WQUIManager.Instance!;
        // It would hide what a lesson points at.
        var dialog = ui.AnyOpenDialogs() || SuperMarket.Instance is { IsTeaching: true } ? null : ui.OpenCustomDialog<MarketOfflineRewards>();
        if (dialog == null)
            HandOver(praise, coins);
        else
            dialog.SetUp(praise, coins, () => HandOver(praise, coins));
    }

    /// <summary>Who comes back from the farm finds what the market sold meanwhile.</summary>
    [Callable]
    public void EmptyTill()
    {
        if (!showAllDoober)
            return;
        var (goods, coins, praise, energy) = MarketShelf.EmptyTill();
        if (coins == 0)
            return;
        if (goods > 1)
            MarketTools.ShowMarketToaster(GameText.Of("VSoldMeanwhile", goods, LocaleFormatter.formatNumber(coins)), 3f);
        SuperMarketMgr.AddIncome(coins);
        AddPraiseOnItsWay(praise);
        if (SuperMarket.CanAddEnergy())
            SuperMarketMgr.AddEnergy(energy, true);
        PayFromTill(praise, coins);
    }

    private void HandOver(int praise, int coins)
    {
        InventoryHelper.Doobers?.Remove("coin", coins, OfflineReason);
        PayFromTill(praise, coins);
        var hasStreetEarned = SceneObject.FindAll<MarketBuilding>().Exists(static building => building.bubble.Active);
        if (hasStreetEarned)
            MarketTools.Notice("VStreetEarned", StreetNewsSeconds);
        // The arrow would stand on the news.
        Invoke(nameof(PointAtEmptyShelf), hasStreetEarned ? StreetNewsSeconds : 0f);
    }

    [Callable]
    public void PointAtEmptyShelf()
    {
        if (SuperMarket.Instance is { HasGoods: false })
            MarketWay.ToEmptyShelf.Show();
    }

    private void PayFromTill(int praise, int coins)
    {
        var till = MarketCashier.Instance;
        if (till == null)
        {
            InventoryHelper.AddItem("currency", "coin", coins, OfflineReason);
            ShowPraise(praise);
            return;
        }
        MarketDoober.Burst(till.Owner.Position, "coin", coins);
        // This only shows where it comes from.
        DooberReward(till.Owner.Position with { Z = -1f }, "market_prise", praise, action: () => ShowPraise(praise)).addInventory = false;
    }

    /// <summary>The market has the praise at once; on the screen it flies from where it was earned.</summary>
    public void EarnPraise(Vector3 from, int praise)
    {
        AddPraiseOnItsWay(praise);
        var pickup = DooberReward(from, "market_prise", praise, action: () => ShowPraise(praise));
        (pickup.staysNear, pickup.addInventory, pickup.customDesc) = (true, false, "");
    }

    private void AddPraiseOnItsWay(int praise)
    {
        praiseOnItsWay += praise;
        SuperMarketMgr.AddPrise(praise, true);
    }

    private void ShowPraise(int arrived)
    {
        praiseOnItsWay -= arrived;
        if (!isVisitMode)
            OnPraiseChange(SuperMarketMgr.Instance.mPrise);
    }
}
