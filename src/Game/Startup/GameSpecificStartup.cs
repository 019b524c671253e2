using System.Globalization;

namespace Shopvane;

/// <summary>
/// Adds the game's managers to its own object, in the order in which they register their start-up routines. Of two routines that don't need each other, the
/// first one starts first.
/// </summary>
public sealed class GameSpecificStartup : Component
{
    public override void Awake()
    {
        Owner.Add<SocialNet>();
        Owner.Add<WQVDKInitializer>();
        Owner.Add<WQVRuntime>();
        var authentication = Owner.Add<WQQXAuthInitializer>();
        WQStartupManager.AddInitializer(authentication.StartupInitializer, typeof(StatManager));
        PrivateFolders.NoteFirstOwner();
        PlovCloudSyncPlayerIdConflict.FinishTaking();
        var social = Owner.Add<SocialManager>();
        (social.NoteGameOf, social.OfferGameOf) = (PlovCloudSyncPlayerIdConflict.Note, PlovCloudSyncPlayerIdConflict.Offer);
        Owner.Add<MobileStorageManager>();
        Owner.Add<WQVoomWrapper>();
        Owner.Add<WQConversationManager>();
        Owner.Add<ExperimentManager>();
        WQGameManager.Instance!.CloudSyncInstance = new SecondCopySync(
            static () => WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture), "v2", new WQBlobIO(), new UniqueIDTracker("MarketRecord_IDTracker"));
        Owner.Add<GameProtoDatabase>();
        Owner.Add<CraftingManager>();
        Owner.Add<WorkshopManager>();
        Owner.Add<ItemManager>();
        Owner.Add<WQPlayer>();
        Owner.Add<AllianceManager>();
        Owner.Add<HeroManager>();
        Owner.Add<WQQuestManager>();
        Owner.Add<Attention>();
        Owner.Add<WQSpecialEventManager>();
        Owner.Add<WQMarketingPopupManager>();
        Owner.Add<GameToEngineShim>();
        Owner.Add<WQQuestHooks>();
        Owner.Add<QuestHooks>();
        Owner.Add<QuestRewardManager>();
        Owner.Add<DeedCounter>();
        Owner.Add<EverydayWorkManager>();
        Owner.Add<RandomMissionManager>();
        Owner.Add<MidLevelManager>();
        Owner.Add<WQAchievementManager>();
        Owner.Add<VLocManager>();
        Owner.Add<VaultManager>();
        Owner.Add<SiloManager>();
        Owner.Add<WQActionManager>();
        Owner.Add<NotificationManager>();
        Owner.Add<ProductionReminders>();
        Owner.Add<WQAlertManager>();
        Owner.Add<StatManager>();
        Owner.Add<WQAssetManager>();
        Owner.Add<ContentNews>();
        Owner.Add<LootTableManager>();
        Owner.Add<PlayerManager>();
        Owner.Add<DialogManager>();
        Owner.Add<MotdManager>();
        Owner.Add<FTUEManager>();
        Owner.Add<GameHardwareManager>();
        Owner.Add<HUDTweenManager>();
        Owner.Add<DooberInventorySync>();
        Owner.Add<WQBlobLoadingManager>();
        Owner.Add<MarketController>();
        Owner.Add<NeighborVisitManager>();
        Owner.Add<MarketStarNpcManager>();
        Owner.Add<StoreHouseManager>();
        Owner.Add<MarketNotifyManager>();
        Owner.Add<NoInputOpenGift>();
        Owner.Add<PlayerPurchaseTracker>();
        Owner.Add<EngagementTracker>();
        foreach (var feature in Feature.All)
            feature.AddManagers(Owner);
    }
}
