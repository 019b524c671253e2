namespace Shopvane;

public partial class QuestHooks
{
    /// <summary>Registers how much the player already has of what tasks count.</summary>
    private static void RegisterHistory(WQQuestManager quests)
    {
        quests.RegisterHistoryCallback(QuestTaskType.BuildingConstructionComplete, static (_, id) =>
            WQEntitiesManager.GetWorldEntitiesByProtoId(id ?? "").Concat(WQEntitiesManager.GetWorldEntitiesByGroupName(id ?? ""))
                .Count(static thing => thing.Get<MultiStageBuilding>() is not { Complete: false }));
        quests.RegisterHistoryCallback(QuestTaskType.MarketBuy, static (_, id) => WQEntitiesManager.GetWorldEntitiesByProtoId(id ?? "").Count);
        quests.RegisterHistoryCallback(QuestTaskType.MillStartedEvent, static (_, loot) =>
            SceneObject.FindAll<MillStage>().Count(field => !field.Interact && field.getLootTableId() == loot));
        // A player who has the goods must have harvested them.
        quests.RegisterHistoryCallback(QuestTaskType.MillCompletedEvent, static (_, loot) =>
            WQProtoDatabase.All<ProtoMill>().FirstOrDefault(mill => mill.lootTableId == loot) is { lootItem: { } goods } ? InventoryHelper.CountOf(goods) : 0);
        quests.RegisterHistoryCallback(QuestTaskType.Crafting, static (_, goods) => InventoryHelper.CountOf(goods ?? "")
            + (CraftingManager.Instance.Alive()?.Jobs.Values.Count(job => job.RewardName == goods) ?? 0));
        quests.RegisterHistoryCallback(QuestTaskType.LandExpansion, static (_, plot) => LandExpansionManager.Instance.Alive() is not { } land ? 0
            : string.IsNullOrEmpty(plot) ? land.PurchasedExpansionCount() : land.IsPurchased(LandExpansionManager.getProtoLandId(plot)) ? 1 : 0);
        quests.RegisterHistoryCallback(QuestTaskType.FreeHero, static (_, hero) => HeroManager.Instance?.GetHero(hero) != null ? 1 : 0);
        quests.RegisterHistoryCallback(QuestTaskType.Mastery, static (level, site) => HeroManager.Instance is not { } heroes ? 0
            : string.IsNullOrEmpty(site) ? Math.Min(1, heroes.GetMasteryAbove(Number(level)))
            : heroes.GetRuin(site)?.MasteryLevel >= Number(level) ? 1 : 0);
        quests.RegisterHistoryCallback(QuestTaskType.JoinAlliance, static (_, _) => AllianceManager.InAlliance ? 1 : 0);
        quests.RegisterHistoryCallback(QuestTaskType.BoostActivated, static (_, _) => EventMerchantComponent.GetUsedBoostCount());
        quests.RegisterHistoryCallback(QuestTaskType.EventPointsAdded, static (_, timedEvent) => EventMerchantComponent.PointsOf(timedEvent ?? ""));
        quests.RegisterHistoryCallback(QuestTaskType.GenericEvent, static (_, name) => DoneInMarket(name));
        quests.RegisterHistoryCallback(QuestTaskType.UIOpenDialog, static (_, _) => InventoryHelper.GetFlag(AllianceManager.SeenIntro) == 1 ? 1 : 0);
    }

    private static int DoneInMarket(string? questEvent)
    {
        if (questEvent == StarInvited)
            return MarketStarNpcManager.KnowsAnybody() ? 1 : 0;
        return EverydayWorkManager.WorkOf(questEvent) switch
        {
            // Upgrades that the player bought earlier count. The next ones would cost more.
            EverydayWorkType.货架升级 => SuperMarketMgr.Instance.shelfDatas.Sum(static shelf =>
                (int)shelf.level - (shelf.state == MarketShelfState.Upgrade ? 0 : 1)),
            EverydayWorkType.技能升级 => SuperMarketMgr.Instance.skillDatas.Sum(static skill => skill.level),
            _ => 0,
        };
    }
}
