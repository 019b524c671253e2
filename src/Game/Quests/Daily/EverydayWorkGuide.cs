namespace Shopvane;

/// <summary>Takes the player to where a daily work is done.</summary>
public static class EverydayWorkGuide
{
    public static void Lead(EverydayWorkType type)
    {
        switch (type)
        {
            case EverydayWorkType.种植 or EverydayWorkType.饲养 or EverydayWorkType.生产:
                QuestHelp.LeadTo(() => WQEntitiesManager.Instance?.getEntitiesForGuidWork((int)type).FirstOrDefault());
                break;
            case EverydayWorkType.好友:
                OnTheFarm.Go(static () => WQUIManager.Instance?.OpenCustomDialog<Haoyou>());
                break;
            case EverydayWorkType.牧场:
                OnTheFarm.Go(ZaziZazuManager.OpenZaziZazuDialog);
                break;
            case EverydayWorkType.套牛:
                OnTheFarm.Go(static () => WQUIManager.Instance?.OpenDialogByName("CatchCow"));
                break;
            case EverydayWorkType.分享:
                OnTheFarm.Go(static () =>
                {
                    GameCenter.ShareToWX(false, 0, "share.jpg");
                    EverydayWorkManager.RaiseWorkTaskDone(EverydayWorkType.分享);
                });
                break;
            case EverydayWorkType.挖矿:
                LeadTo("Mine_01");
                break;
            case EverydayWorkType.订单:
                LeadTo("Order_Board_01");
                break;
            case EverydayWorkType.飞机订单:
                LeadTo("Wholesaler_01");
                break;
            case EverydayWorkType.超级寻宝家:
                LeadTo("Sunny_Glade_01");
                break;
            case EverydayWorkType.摊位大亨:
                LeadTo("Market_Stand_01");
                break;
            default:
                MarketWay.ToWork(type).Lead();
                break;
        }
    }

    private static void LeadTo(string name) => QuestHelp.LeadTo(() => GameActionUtils.FindObjectByName(name));
}
