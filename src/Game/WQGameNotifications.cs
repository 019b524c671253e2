namespace Shopvane;

/// <summary>The game's events: building, crafting, storage, trading, merchants, land, heroes, tutorial.</summary>
public static class WQGameNotifications
{
    public delegate void AdventureEventHandler(string id, string eventId, List<string> heroes, Dictionary<string, int> rewards, string soundID);

    public delegate void CraftingJobHandler(string jobName, CraftingJob jobObject);

    public delegate void DragonMerchantCompleteHandler(string bonusPearl, int bonusXP, string merchantId);

    public delegate void FarmStorageChangedHandler(FarmStorageType type, string itemName, int delta);

    public delegate void GloomEdgeEffectHandler(GloomEdgeEffectMeshController controller, int edgeCount);

    public delegate void MarketBuyHandler(string itemId, IProtoMarketItem buyableItem, string category);

    public delegate void MarketBuySpecialHandler(string itemId, string category, Pet pet);

    public delegate void MarketBuyCompleteHandler(string itemId, IProtoMarketItem buyableItem, string category, bool isGranted);

    public delegate void MarketOpenHandler(string categoryId, int categoryItemCount);

    public delegate void MarketSellHandler(string itemId, int amount, string merchantId);

    public delegate void StorageDeleteResourceHandler(FarmStorageType type, string itemId, int amountDeleted);

    public delegate void RiverMaidAwardPrizeHandler(string itemId, int amount);

    public delegate void TradingBuyItemHandler(string tab, string itemId);

    public delegate void TradingCollectSaleHandler(string itemId, int amount);

    public delegate void TradingExtraSlotsSpendHandler(string klass, int numSlot, int amount);

    public delegate void TradingSellItemHandler(string itemId, int amount);

    public delegate void TrollMerchantOrderCompleteHandler(string merchantId, ProtoTrollMerchantOrder order);

    public delegate void ObjectTruckEvenetHandler(string itemId, bool start);

    public delegate void GetFriendSuitCallbackHandler(ulong kelbId, string suit);

    public static event AdventureEventHandler? AdventureEvent;

    /// <summary>A multi-stage building reached its completed stage.</summary>
    public static event ItemIdHandler? BuildingConstructionComplete;

    /// <summary>A removable obstacle has been cleared.</summary>
    public static event ItemIdHandler? ClearDebris;

    /// <summary>An ingredient cell of a crafting view was dropped (false) or finished its collect animation (true).</summary>
    public static event Action<bool>? CraftingIngredient;

    /// <summary>The first completed job of a workshop was collected (the workshop id and the job).</summary>
    public static event CraftingJobHandler? CraftingJobDone;

    /// <summary>A crafting job started, either a new one or the next waiting one (the workshop id and the job).</summary>
    public static event CraftingJobHandler? CraftingJobStarted;

    /// <summary>A workshop shows its ready-to-collect state.</summary>
    public static event Action? CraftReadyToCollect;

    public static event DragonMerchantCompleteHandler? DragonMerchantComplete;

    public static event ItemIdHandler? EntityTend;

    public static event ItemIdHandler? EntityUpgrade;

    /// <summary>The barn or the silo has changed: the item, and by how much.</summary>
    public static event FarmStorageChangedHandler? FarmStorageChanged;

    public static event Action? FriendGiftAccepted;

    /// <summary>The first-time tutorial has been completed.</summary>
    public static event Action? FTUEComplete;

    /// <summary>The tutorial's forced mode was switched on (true) or off.</summary>
    public static event Action<bool>? FTUEOnRails;

    /// <summary>The gloom's edge mesh was rebuilt with a number of edges.</summary>
    public static event GloomEdgeEffectHandler? GloomEdgeEffect;

    public static event Action? HeroIntroShown;

    /// <summary>The set of heroes changed: a hero was destroyed, spawned and registered locally, spawned as a visitor or restored as a visitor.</summary>
    public static event Action? HeroRosterUpdate;

    /// <summary>A purchase dialog was destroyed.</summary>
    public static event Action? IAPDialogClosed;

    /// <summary>An item went into the barn or silo.</summary>
    public static event Action? ItemAddedToStorage;

    public static event ItemIdEventHandler? LandExpansion;

    /// <summary>Gloom was removed from a set of expansions.</summary>
    public static event ItemIdsHandler? LandExpansionDegloom;

    /// <summary>Other land is to be highlighted; null for none.</summary>
    public static event ItemIdsHandler? LandExpansionHighlight;

    public static event MarketBuyHandler? MarketBuy;

    /// <summary>A special market card was pressed; itemId and category are both "MarketCardSpecial", pet the card's pet.</summary>
    public static event MarketBuySpecialHandler? MarketButSpecial;

    /// <summary>A market purchase completed; isGranted is true when the item came from the granted market items (free), false when it was paid.</summary>
    public static event MarketBuyCompleteHandler? MarketBuyComplete;

    /// <summary>The build market closed.</summary>
    public static event Action? MarketClose;

    /// <summary>The build market shows a category with a number of items.</summary>
    public static event MarketOpenHandler? MarketOpen;

    /// <summary>Items were sold to a merchant (item, count, merchant).</summary>
    public static event MarketSellHandler? MarketSell;

    /// <summary>The player deleted an amount of an item from the barn or silo.</summary>
    public static event StorageDeleteResourceHandler? OnStorageDeleteResource;

    /// <summary>The storage dialog is to open, as the player has tapped the barn or the silo.</summary>
    public static event Action<FarmStorageType>? OpenStorageUI;

    /// <summary>The social daily bonus awarded a prize.</summary>
    public static event RiverMaidAwardPrizeHandler? RiverMaidAwardPrize;

    /// <summary>A sea-trading offer (its id) was bought.</summary>
    public static event Action<string>? SeafarerBuy;

    /// <summary>A sea-trading offer was deleted, as a realtime message has told.</summary>
    public static event Action<string>? SeafarerDelete;

    /// <summary>A sea-trading slot (its id) was renewed.</summary>
    public static event Action<string>? SeafarerRent;

    /// <summary>An item was sold from the silo.</summary>
    public static event Action<string, int>? SellSiloItem;

    /// <summary>The player tapped a removable obstacle to clear it.</summary>
    public static event ItemIdHandler? StartClearDebris;

    /// <summary>The silo or the barn got a new level.</summary>
    public static event Action<FarmStorageType>? StorageUpgrade;

    /// <summary>The player bought an item in trading (the panel tab and the item).</summary>
    public static event TradingBuyItemHandler? TradingBuyItem;

    /// <summary>The player collected the proceeds of a sold offer.</summary>
    public static event TradingCollectSaleHandler? TradingCollectSale;

    public static event Action<string>? TradingExtraSlotsMoreInfo;

    /// <summary>Currency was spent on trading slots ("click_buy" for one slot).</summary>
    public static event TradingExtraSlotsSpendHandler? TradingExtraSlotsSpend;

    /// <summary>The player put an item up for sale (the item and the amount).</summary>
    public static event TradingSellItemHandler? TradingSellItem;

    /// <summary>The rewards of a troll merchant order were collected.</summary>
    public static event TrollMerchantOrderCompleteHandler? TrollMerchantOrderComplete;

    /// <summary>A hero was unlocked, that is spawned and registered locally.</summary>
    public static event Action<ProtoHero>? UnlockHero;

    /// <summary>A clip that a lesson waits for has ended, or somebody new has been introduced.</summary>
    public static event Action<string>? AnimationComplete;

    public static event ObjectTruckEvenetHandler? TruckHander;

    /// <summary>The game server answered with its time (the value the server sends).</summary>
    public static event Action<long>? GetServerTime;

    /// <summary>A friend's outfit arrived (the publisher account id and the outfit string).</summary>
    public static event GetFriendSuitCallbackHandler? GetFriendSuitCallback;

    /// <summary>Something was sold out of the inventory. Only the build market listens.</summary>
    public static ItemIdHandler? InventorySell;

#pragma warning disable CS0067 // Nothing raises it yet.
    /// <summary>The device quality level changed.</summary>
    public static event Action<QualityLevel>? DeviceQualityCallback;
#pragma warning restore CS0067

    public static void RaiseAdventureEvent(
        string id, string eventId, List<string> heroes, Dictionary<string, int> rewards, string soundID) =>
        AdventureEvent?.Invoke(id, eventId, heroes, rewards, soundID);

    public static void RaiseBuildingConstructionComplete(string itemId) => BuildingConstructionComplete?.Invoke(itemId);

    public static void RaiseClearDebris(string itemId) => ClearDebris?.Invoke(itemId);

    public static void RaiseCraftingIngredient(bool success) => CraftingIngredient?.Invoke(success);

    public static void RaiseAnimationComplete(string id) => AnimationComplete?.Invoke(id);

    public static void RaiseCraftingJobDone(string jobName, CraftingJob jobObject) => CraftingJobDone?.Invoke(jobName, jobObject);

    public static void RaiseCraftingJobStarted(string jobName, CraftingJob jobObject) => CraftingJobStarted?.Invoke(jobName, jobObject);

    public static void RaiseCraftReadyToCollect() => CraftReadyToCollect?.Invoke();

    public static void RaiseDragonMerchantComplete(
        string bonusPearl, int bonusXP, string merchantId) =>
        DragonMerchantComplete?.Invoke(bonusPearl, bonusXP, merchantId);

    public static void RaiseEntityTend(string itemId) => EntityTend?.Invoke(itemId);

    public static void RaiseEntityUpgrade(string itemId) => EntityUpgrade?.Invoke(itemId);

    public static void RaiseFarmStorageChanged(FarmStorageType type, string itemName, int delta) => FarmStorageChanged?.Invoke(type, itemName, delta);

    public static void RaiseFriendGiftAccepted() => FriendGiftAccepted?.Invoke();

    public static void RaiseFTUEComplete() => FTUEComplete?.Invoke();

    public static void RaiseFTUEOnRails(bool enabled) => FTUEOnRails?.Invoke(enabled);

    public static void RaiseGloomEdgeEffect(
        GloomEdgeEffectMeshController controller, int edgeCount) =>
        GloomEdgeEffect?.Invoke(controller, edgeCount);

    public static void RaiseHeroIntroShown() => HeroIntroShown?.Invoke();

    public static void RaiseHeroRosterUpdate() => HeroRosterUpdate?.Invoke();

    public static void RaiseIAPDialogClosed() => IAPDialogClosed?.Invoke();

    public static void RaiseItemAddedToStorage() => ItemAddedToStorage?.Invoke();

    public static void RaiseLandExpansion(string id, string eventId) => LandExpansion?.Invoke(id, eventId);

    public static void RaiseLandExpansionDegloom(HashSet<string> itemIds) => LandExpansionDegloom?.Invoke(itemIds);

    public static void RaiseLandExpansionHighlight(HashSet<string>? itemIds) => LandExpansionHighlight?.Invoke(itemIds);

    public static void RaiseMarketBuy(
        string itemId, IProtoMarketItem buyableItem, string category) =>
        MarketBuy?.Invoke(itemId, buyableItem, category);

    public static void RaiseMarketBuySpecial(string itemId, string category, Pet pet) => MarketButSpecial?.Invoke(itemId, category, pet);

    public static void RaiseMarketBuyComplete(
        string itemId, IProtoMarketItem buyableItem, string category, bool isGranted) =>
        MarketBuyComplete?.Invoke(itemId, buyableItem, category, isGranted);

    public static void RaiseMarketClose() => MarketClose?.Invoke();

    public static void RaiseMarketOpen(string categoryId, int categoryItemCount) => MarketOpen?.Invoke(categoryId, categoryItemCount);

    public static void RaiseMarketSell(string itemId, int amount, string merchantId) => MarketSell?.Invoke(itemId, amount, merchantId);

    public static void RaiseStorageDeleteResource(
        FarmStorageType type, string itemId, int amountDeleted) =>
        OnStorageDeleteResource?.Invoke(type, itemId, amountDeleted);

    public static void RaiseOpenStorageUI(FarmStorageType type) => OpenStorageUI?.Invoke(type);

    public static void RaiseRiverMaidAwardPrize(string itemId, int amount) => RiverMaidAwardPrize?.Invoke(itemId, amount);

    public static void RaiseSeafarerBuy(string id) => SeafarerBuy?.Invoke(id);

    public static void RaiseSeafarerDelete(string id) => SeafarerDelete?.Invoke(id);

    public static void RaiseSeafarerRent(string id) => SeafarerRent?.Invoke(id);

    public static void RaiseSellSiloItem(string itemId, int amount) => SellSiloItem?.Invoke(itemId, amount);

    public static void RaiseStartClearDebris(string itemId) => StartClearDebris?.Invoke(itemId);

    public static void RaiseStorageUpgrade(FarmStorageType type) => StorageUpgrade?.Invoke(type);

    public static void RaiseTradingBuyItem(string tab, string itemId) => TradingBuyItem?.Invoke(tab, itemId);

    public static void RaiseTradingCollectSale(string itemId, int amount) => TradingCollectSale?.Invoke(itemId, amount);

    public static void RaiseTradingExtraSlotsMoreInfo(string klass) => TradingExtraSlotsMoreInfo?.Invoke(klass);

    public static void RaiseTradingExtraSlotsSpend(string klass, int numSlot, int amount) => TradingExtraSlotsSpend?.Invoke(klass, numSlot, amount);

    public static void RaiseTradingSellItem(string itemId, int amount) => TradingSellItem?.Invoke(itemId, amount);

    public static void RaiseTrollMerchantOrderComplete(
        string merchantId, ProtoTrollMerchantOrder order) =>
        TrollMerchantOrderComplete?.Invoke(merchantId, order);

    public static void RaiseUnlockHero(ProtoHero hero) => UnlockHero?.Invoke(hero);

    public static void PlayTruckMusic(string itemId, bool start) => TruckHander?.Invoke(itemId, start);

    public static void RaiseGetServerTime(long serverTime) => GetServerTime?.Invoke(serverTime);

    public static void RaiseGetFriendSuit(ulong kelbId, string suit) => GetFriendSuitCallback?.Invoke(kelbId, suit);

    public static void RaiseInventorySell(string itemId) => InventorySell?.Invoke(itemId);
}
