namespace Shopvane;

/// <summary>Leads the player to where a kind of daily work is done.</summary>
public static class EverydayWorkGuide
{
    private const string Mine = "Mine_01";

    /// <summary>The most coins that a beginner is asked to spend for a few points. It grows with the player.</summary>
    private const int MostCoins = 1000;

    public static void Lead(EverydayWorkType type)
    {
        if (QuestHelp.TellToWait(DelayOf(type)))
            return;
        switch (type)
        {
            case EverydayWorkType.种植 or EverydayWorkType.饲养:
                QuestHelp.LeadTo(() => FarmWait.First(Producers(type)));
                break;
            case EverydayWorkType.生产:
                QuestHelp.LeadTo(static () => WorkshopCollect.Best?.Owner);
                break;
            case EverydayWorkType.好友:
                OnTheFarm.Go(static () => WQUIManager.Instance?.OpenCustomDialog<Haoyou>());
                break;
            case EverydayWorkType.牧场:
                ZaziZazuManager.Enter();
                break;
            case EverydayWorkType.套牛:
                OnTheFarm.Go(static () => WQUIManager.Instance?.OpenDialogByName("CatchCow"));
                break;
            case EverydayWorkType.分享:
                OnTheFarm.Go(static () =>
                {
                    GameCenter.ShareToWX(isShareFriend: false, 0, "share.jpg");
                    EverydayWorkManager.RaiseWorkTaskDone(EverydayWorkType.分享);
                });
                break;
            case EverydayWorkType.挖矿:
                LeadTo(Mine);
                break;
            case EverydayWorkType.订单:
                LeadTo("Order_Board_01");
                break;
            case EverydayWorkType.飞机订单:
                LeadTo("Wholesaler_01");
                break;
            case EverydayWorkType.超级寻宝家:
                LeadTo(FarmWait.FreeSite ?? "Sunny_Glade_01");
                break;
            case EverydayWorkType.摊位大亨:
                LeadTo("Market_Stand_01");
                break;
            default:
                WayTo(type).Lead();
                break;
        }
    }

    /// <summary>When the work can be done; null if that is now.</summary>
    public static Delay? DelayOf(EverydayWorkType type) => type switch
    {
        EverydayWorkType.种植 or EverydayWorkType.饲养 => FarmWait.For(Producers(type)),
        EverydayWorkType.订单 => QuestHelp.DelayOfOffers(GameActionUtils.FindObjectByName("Order_Board_01")),
        EverydayWorkType.飞机订单 => QuestHelp.DelayOfOffers(GameActionUtils.FindObjectByName("Wholesaler_01")),
        EverydayWorkType.挖矿 => FarmWait.For(Mine),
        EverydayWorkType.超级寻宝家 => FarmWait.ForExplorers(),
        EverydayWorkType.生产 => WorkshopCollect.Best?.Delay,
        EverydayWorkType.好友 or EverydayWorkType.牧场 or EverydayWorkType.套牛 or EverydayWorkType.分享 or EverydayWorkType.摊位大亨 => null,
        _ => WayTo(type).Delay,
    };

    /// <summary>Whether the farm or the market already has what the work needs.</summary>
    public static bool IsOpen(EverydayWorkType type) => type switch
    {
        EverydayWorkType.种植 or EverydayWorkType.饲养 => Producers(type).Any(),
        EverydayWorkType.挖矿 => FarmWait.Knows(Mine),
        EverydayWorkType.超级寻宝家 => FarmWait.KnowsAny,
        EverydayWorkType.生产 => WorkshopCollect.Best is not null,
        _ => MarketHud.Instance == null || WayTo(type).IsOpen && CoinsFor(type) is { } coins && IsCheap(coins),
    };

    private static bool IsCheap(int coins) => coins <= MostCoins || coins <= DailyCoins.Grown(InventoryHelper.SoftCurrency, MostCoins);

    /// <summary>The lowest price of what the player has to buy for the work: 0 when nothing is needed, null when everything is at its top level.</summary>
    private static int? CoinsFor(EverydayWorkType type) => type switch
    {
        EverydayWorkType.货架升级 => SuperMarketMgr.Instance.shelfDatas
            .Where(static shelf => MarketConfManager.instance!.GetMarketShelfLevelConf(shelf.id, shelf.level + 1) is not null)
            .Min(static shelf => MarketConfManager.instance!.GetMarketShelfLevelConf(shelf.id, shelf.level)?.upgradeCost),
        EverydayWorkType.技能升级 => MarketSkillManager.Instance.Alive()?.marketSkills
            .Where(static skill => skill.level < skill.maxLevel).Min(static skill => (int?)skill.Price.amount),
        _ => 0,
    };

    /// <summary>The way to work that is done in the market.</summary>
    private static MarketWay WayTo(EverydayWorkType type) => type switch
    {
        EverydayWorkType.清理垃圾 => MarketWay.ToLitter,
        EverydayWorkType.超市双十一 => MarketWay.ToRushHour,
        EverydayWorkType.设置热卖 => MarketWay.ToFullShelf,
        EverydayWorkType.货架升级 => MarketWay.ToLowestShelf,
        EverydayWorkType.明星任务 => MarketWay.ToStars,
        EverydayWorkType.技能升级 => MarketWay.ToScreen("Skills"),
        EverydayWorkType.排行榜 => MarketWay.ToScreen("Ranking"),
        _ => MarketWay.ToEmptyShelf,
    };

    /// <summary>The fields or animals that count for the work. Nest boxes fill by themselves, and don't count.</summary>
    private static IEnumerable<SceneObject> Producers(EverydayWorkType type) =>
        WQEntitiesManager.Instance?.getEntitiesForGuidWork((int)type).Where(static one => one.GetInChildren<MillStage>() != null) ?? [];

    private static void LeadTo(string name) => QuestHelp.LeadTo(() => GameActionUtils.FindObjectByName(name));
}
