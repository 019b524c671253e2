/*
 * Builds the set of managers on the object that carries this component, all within Awake. The
 * managers named directly in the code come first, then the cloud sync is put into the game
 * manager, and last the names in Managers are resolved through the type registry.
 * WQGameManager.Instance must exist before this runs, because the sync is assigned to it without a
 * null check.
 */
using System.Globalization;

namespace Shopvane;

/// <summary>
/// Adds the game's managers to its own object. Their order is the order in which they register their start-up routines, and
/// so decides which of two equals starts first.
/// </summary>
public sealed class GameSpecificStartup : Component
{
    public override void Awake()
    {
        Owner.Add<SocialNet>();
        Owner.Add<WQVDKInitializer>();
        Owner.Add<WQVRuntime>();
        // Kept in a variable because its start-up routine is registered here, from outside the
        // component.
        var authentication = Owner.Add<WQQXAuthInitializer>();
        WQStartupManager.AddInitializer(authentication.StartupInitializer, typeof(StatManager));
        Owner.Add<SocialManager>();
        Owner.Add<MobileStorageManager>();
        Owner.Add<WQVoomWrapper>();
        Owner.Add<WQConversationManager>();
        // Loaded before it is handed over, so that the sync receives a tracker that already knows
        // its stored ids.
        var uploads = new UniqueIDTracker("MarketRecord_IDTracker");
        uploads.Load();
        // The player's id is passed as a function and so is read when the sync asks for it, not
        // now, when it may not be known yet.
        WQGameManager.Instance!.CloudSyncInstance = new PlovCloudSync(static () => WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture), "v2", new WQBlobIO(), uploads);
        // A name that the registry does not know costs only a warning; the loop goes on with the
        // next one.
        foreach (var name in Managers)
            if (TypeRegistry.Component(name) is { } type)
                Owner.Add(type);
            else
                Log.Warning($"The manager {name} is not written yet");
    }

    /// <summary>
    /// Names instead of types let an entry stand here before its class exists. Each must match the
    /// registry's name exactly, as a misspelt one is skipped with no more than the warning above.
    /// Moving an entry changes the order in which the managers are added.
    /// </summary>
    private static readonly string[] Managers =
    [
        "ExperimentManager", "GameProtoDatabase", "CraftingManager", "ItemManager", "WQPlayer", "SocialDailyBonusManager_New", "HeroManager",
        "WQQuestManager", "WQSpecialEventManager", "WQMarketingPopupManager", "GameToEngineShim", "WQQuestHooks", "QuestHooks", "VLocManager",
        "NotificationManager", "VaultManager", "SiloManager", "WQActionManager", "GameExpression", "WQAlertManager", "StatManager",
        "WQAssetManager", "LootTableManager", "PlayerManager", "DialogManager", "MotdManager", "FTUEManager", "GameHardwareManager",
        "HUDTweenManager", "DooberInventorySync", "CurrencyTransactionsBlobManager", "WQBlobLoadingManager", "MarketStarNpcManager",
        "StoreHouseManager", "MarketNotifyManager",
    ];
}
