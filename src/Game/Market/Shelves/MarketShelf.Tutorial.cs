namespace Shopvane;

public partial class MarketShelf
{
    private const string FirstShelf = "LanHuojia_FTUE01";
    private const string SecondShelf = "MuHuojia_FTUE02";

    /// <summary>Puts the shelf back to how it was when a tutorial step was left half-way, so that the step can begin again.</summary>
    public void CheckFtueQuest()
    {
        if (MarketHud.isVisitMode || shelfOffer is null)
            return;
        if (Owner.Name == FirstShelf && MarketGuideManager.IsQuestActived("QST_FTUE_SuperMarket_02"))
            BeginAnew();
        if (Owner.Name == FirstShelf && MarketGuideManager.IsQuestActived("QST_FTUE_SuperMarket_03") && cur_GoodsOffer is { } full)
            full.remainNum = full.totalNum;
        if (Owner.Name == SecondShelf && MarketGuideManager.IsQuestActived("QST_FTUE_SuperMarket_04"))
            BeginAnew();
        if (Owner.Name == SecondShelf && MarketGuideManager.IsQuestActived("QST_FTUE_SuperMarket_05"))
        {
            shelfOffer.Reset();
            SuperMarketMgr.Instance.mPrise = SuperMarketMgr.Instance.mEnergy = 0;
            MarketNotifications.RaiseMarketPraise(0);
            MarketNotifications.RaisePopularityChange(0);
        }
        if (MarketGuideManager.IsQuestActived(UpgradeQuest) && shelfOffer.state == MarketShelfState.Upgrade)
            shelfOffer.state = MarketShelfState.NONE;
    }

    private void BeginAnew()
    {
        shelfOffer!.Reset();
        if (cur_GoodsOffer is not null)
            SuperMarketMgr.Instance.shelfGoodsDatas.Remove(cur_GoodsOffer);
        cur_GoodsOffer = null;
        cur_GoodsConf = null;
    }
}
