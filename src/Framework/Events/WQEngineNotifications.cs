namespace Shopvane;

/// <summary>
/// The framework's events: game load, entities, inventories, dialogs, quests, sounds, accounts. Raising one calls
/// its handlers at once, in the order in which they subscribed, on the same thread.
/// </summary>
public static class WQEngineNotifications
{
    public delegate void AlertAddHandler(string id, string category);

    /// <param name="which">The number of the friend, goods or star that the deed is about, if its kind has one.</param>
    public delegate void DeedHandler(DeedKind kind, int amount, long which);

    public delegate void EntityArtSwappedHandler(SceneObject oldGo, SceneObject newGo);

    public delegate void InventoryCurrencyChangedHandler(string reason, string currency, int amount);

    public delegate void InventoryCurrencyClampedHandler(string currency, int amount);

    public delegate void NeedMorePremiumCurrencyHandler(
        string statsClass, string statsFamily, int hardCost, Action? cancelCallback, bool closeAllDialog, string hardCostType);

    public delegate void PanelSnappedHandler(SceneObject panel, SceneObject item);

    public delegate void PlacementDoneHandler(SceneObject item, bool result);

    public delegate void PremiumCurrencyPurchasedHandler(string id, int amount);

    public delegate void QuestEventHandler(string questId, WQQuestEventType eventType);

    public delegate void QuestTaskCompleteHandler(ProtoQuest quest, ProtoQuestTask task);

    public delegate void QuestVisibleHandler(string questId, bool visible);

    public delegate void ResourceChangedHandler(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow);

    public delegate void StoryPostedHandler(string actionPath, string objectType, string objectPath);

    public delegate void ZoomHandler(float scale, float minScale, float maxScale);

    public delegate bool EnteredtinyHander();

    public delegate bool EnteredSuperMarketHander();

    /// <summary>An achievement was completed (its id).</summary>
    public static event Action<string>? AchievementCompleted;

    /// <summary>New progress of an achievement.</summary>
    public static event Action<string, float>? AchievementProgress;

    /// <summary>An alert was added.</summary>
    public static event AlertAddHandler? AlertAdd;

    /// <summary>Alert counts changed; badges recount.</summary>
    public static event Action? AlertManagerUpdate;

    /// <summary>The art-swap rules are to be applied again.</summary>
    public static event Action? ArtSwap;

    /// <summary>A user session was authenticated.</summary>
    public static event Action<QX.Vdk.QXUsersession, bool>? Authenticate;

    /// <summary>The player has done something that counts somewhere.</summary>
    public static event DeedHandler? DeedDone;

    /// <summary>A button action was performed (the button's own component).</summary>
    public static event Action<WQButtonAction>? ButtonAction;

    /// <summary>The connection went online (true) or offline.</summary>
    public static event Action<bool>? ConnectionEvent;

    /// <summary>The network status was refreshed.</summary>
    public static event Action? ConnectionUpdated;

    /// <summary>Real-money purchases are blocked.</summary>
    public static event Action? DisablePurchaseEvent;

    /// <summary>Purchases are allowed again.</summary>
    public static event Action? EnablePurchaseEvent;

    /// <summary>An entity's template was swapped; newGo is none when no replacement was made.</summary>
    public static event EntityArtSwappedHandler? EntityArtSwapped;

    /// <summary>A saved entity record (the record itself) is about to be turned into an entity during the entity load.</summary>
    public static event Action<OrderedMap>? EntityBeforeLoad;

    /// <summary>An entity exists and its saved members are restored.</summary>
    public static event Action<SceneObject>? EntityDidLoad;

    /// <summary>The selected entity is dragged to a new place.</summary>
    public static event ItemIdHandler? EntityMove;

    /// <summary>An entity is sold: raised while its sale price is taken, when the caller asks for the notice.</summary>
    public static event ItemIdHandler? EntitySell;

    /// <summary>The sell confirmation for an entity is about to open.</summary>
    public static event ItemIdHandler? EntitySellPrompt;

    /// <summary>An entity was created during the entity load; its saved members are restored next.</summary>
    public static event Action<SceneObject>? EntityWillLoad;

    /// <summary>An entity is about to be saved.</summary>
    public static event Action<SceneObject>? EntityWillSave;

    /// <summary>A Facebook login ended: false at the first failed attempt (once), true when a token was received and turned into a session.</summary>
    public static event Action<bool>? FacebookLoginAttempted;

    /// <summary>A timed job was finished at once for currency (the item id and the currency or the place, "farmscene" for the adventure scene).</summary>
    public static event ItemIdHandlerWithCurrency? FastFinish;

    /// <summary>The friend list was refreshed (false) or could not be read (true).</summary>
    public static event Action<bool>? FriendsDataUpdated;

    /// <summary>The game has loaded: every start-up routine has finished.</summary>
    public static event Action? GameDidLoad;

    /// <summary>The game manager's start-up routine has begun loading.</summary>
    public static event Action? GameWillLoad;

    /// <summary>A currency changed for a reason; amount is negative for a removal.</summary>
    public static event InventoryCurrencyChangedHandler? InventoryCurrencyChangedEvent;

    /// <summary>A restored count was above the item's maximum and was cut to it (the restored amount).</summary>
    public static event InventoryCurrencyClampedHandler? InventoryCurrencyClampedEvent;

    public static event Action? MissingEntityDuringLoad;

    public static event NeedMorePremiumCurrencyHandler? NeedMorePremiumCurrency;

    /// <summary>The introduction truck changed state: "TruckStart", "TruckIdleLoop", "TruckStop", "truckDestroyed".</summary>
    public static event Action<string>? OnTruckEvent;

    /// <summary>A snapping scroll panel settled on an item (the panel and the item).</summary>
    public static event PanelSnappedHandler? PanelSnapped;

    /// <summary>Placement of an entity ended, confirmed (true) or not.</summary>
    public static event PlacementDoneHandler? PlacementDone;

    /// <summary>The session's player id was set.</summary>
    public static event Action<string>? PlayerIDChanged;

    /// <summary>The default play state was entered (true) or left.</summary>
    public static event Action<bool>? PlayState;

    /// <summary>Premium currency was bought (item id, amount with bonus).</summary>
    public static event PremiumCurrencyPurchasedHandler? PremiumCurrencyPurchased;

    /// <summary>Something happened to a quest.</summary>
    public static event QuestEventHandler? QuestEvent;

    /// <summary>The player asked for the shortcut of a quest task.</summary>
    public static event Action<string>? QuestHelp;

    /// <summary>Quest hooks are to subscribe now.</summary>
    public static event Action? QuestHooks;

    /// <summary>The quests are restored.</summary>
    public static event Action? QuestsLoaded;

    /// <summary>A quest task reached its goal.</summary>
    public static event QuestTaskCompleteHandler? QuestTaskCompleteEvent;

    /// <summary>A quest became visible or hidden (hidden also when it expired).</summary>
    public static event QuestVisibleHandler? QuestVisible;

    /// <summary>An item count of a named inventory changed: amount is the new count, delta the signed change.</summary>
    public static event ResourceChangedHandler? ResourceChanged;

    /// <summary>A sound cue is to play.</summary>
    public static event Action<string>? Sound;

    /// <summary>A sound cue is to stop.</summary>
    public static event Action<string>? StopSoundhander;

    /// <summary>A story was posted to the social network.</summary>
    public static event StoryPostedHandler? StoryPostedEvent;

    /// <summary>A dialog was removed (its identifier).</summary>
    public static event Action<string>? UICloseDialog;

    /// <summary>World input is frozen by a dialog or a full-screen HUD (true) or free again.</summary>
    public static event Action<bool>? UIFrozen;

    /// <summary>A dialog was spawned (its identifier).</summary>
    public static event Action<string>? UIOpenDialog;

    /// <summary>The camera zoom changed.</summary>
    public static event ZoomHandler? Zoom;

    /// <summary>The small animal farm view opened (true) or closed.</summary>
    public static event Action<bool>? VisitZaziZazu;

    /// <summary>A question: is the small animal farm view open? Bubbles over the farm ask it.</summary>
    public static event EnteredtinyHander? VisitedZaziZazu;

    /// <summary>The small animal farm view closed; the money tree is to apply its seasonal look again.</summary>
    public static event Action? ViewChristmasTree;

    /// <summary>The small animal farm view closed; the money tree is to apply its snow again.</summary>
    public static event Action? ViewChristmasSnow;

    /// <summary>A feature dialog reached from the HUD's game centre closed; the game-centre dialog is to open again.</summary>
    public static event Action? OpenGameCenterDialog;

    /// <summary>The store panel started (false) or was destroyed (true).</summary>
    public static event Action<bool>? OpenCallback;

    /// <summary>The supermarket HUD was shown (true) or hidden (false; true again when it is hidden while the tutorial's forced mode is on).</summary>
    public static event Action<bool>? EnterSuperMarket;

    /// <summary>A question: is the supermarket HUD shown? Bubbles over the farm ask it.</summary>
    public static event EnteredSuperMarketHander? EnteredSuperMarket;

    /// <summary>A quest is to go idle.</summary>
    public static event Action<ProtoQuest>? SetQuestIdleState;

    /// <summary>A gift package box opened (true) or closed.</summary>
    public static event Action<bool>? GiftState;

    /// <summary>The player character's outfit changed (the outfit string).</summary>
    public static event Action<string>? PlayerSuitClothChangEvent;

    private static readonly PerRun<Dictionary<Type, List<Action>>> Actions = new(() => []);

    /// <summary>Actions to run whenever a manager of a type has loaded, by that type.</summary>
    public static Dictionary<Type, List<Action>> ManagerDidLoadActions => Actions.Value;

    public static void RaiseAchievementCompleted(string id) => AchievementCompleted?.Invoke(id);

    public static void RaiseAchievementProgress(string id, float progress) => AchievementProgress?.Invoke(id, progress);

    public static void RaiseAlertAdd(string id, string category) => AlertAdd?.Invoke(id, category);

    public static void RaiseAlertManagerUpdate() => AlertManagerUpdate?.Invoke();

    public static void RaiseArtSwap() => ArtSwap?.Invoke();

    public static void RaiseAuthenticate(QX.Vdk.QXUsersession session, bool autoFlag) => Authenticate?.Invoke(session, autoFlag);

    public static void RaiseButtonAction(WQButtonAction button) => ButtonAction?.Invoke(button);

    public static void RaiseConnectionChanged(bool online) => ConnectionEvent?.Invoke(online);

    public static void RaiseConnectionUpdated() => ConnectionUpdated?.Invoke();

    public static void RaiseDiablePurchase() => DisablePurchaseEvent?.Invoke();

    public static void RaiseEnablePurchase() => EnablePurchaseEvent?.Invoke();

    public static void RaiseEntityArtSwapped(SceneObject oldGo, SceneObject newGo) => EntityArtSwapped?.Invoke(oldGo, newGo);

    public static void RaiseEntityBeforeLoad(OrderedMap record) => EntityBeforeLoad?.Invoke(record);

    public static void RaiseEntityDidLoad(SceneObject entity) => EntityDidLoad?.Invoke(entity);

    public static void RaiseEntityMove(string itemId) => EntityMove?.Invoke(itemId);

    public static void RaiseEntitySell(string itemId) => EntitySell?.Invoke(itemId);

    public static void RaiseEntitySellPrompt(string itemId) => EntitySellPrompt?.Invoke(itemId);

    public static void RaiseEntityWillLoad(SceneObject go) => EntityWillLoad?.Invoke(go);

    public static void RaiseEntityWillSave(SceneObject go) => EntityWillSave?.Invoke(go);

    public static void RaiseFacebookLoginAttempted(bool success) => FacebookLoginAttempted?.Invoke(success);

    public static void RaiseFastFinish(string itemId, string finishCurrency) => FastFinish?.Invoke(itemId, finishCurrency);

    public static void RaiseFriendsDataUpdatedHandler(bool error) => FriendsDataUpdated?.Invoke(error);

    public static void RaiseGameDidLoad() => GameDidLoad?.Invoke();

    public static void RaiseGameWillLoad() => GameWillLoad?.Invoke();

    public static void RaiseInventoryCurrencyChanged(
        string reason, string currency, int amount) =>
        InventoryCurrencyChangedEvent?.Invoke(reason, currency, amount);

    public static void RaiseInventoryCurrencyClamped(string currency, int amount) => InventoryCurrencyClampedEvent?.Invoke(currency, amount);

    public static void RaiseMissingEntityDuringLoad() => MissingEntityDuringLoad?.Invoke();

    public static void RaiseNeedMorePremiumCurrency(
        string statsClass = "", string statsFamily = "", int hardCost = 0,
        Action? cancelCallback = null, bool closeAllDialog = true, string hardCostType = "key") =>
        NeedMorePremiumCurrency?.Invoke(statsClass, statsFamily, hardCost, cancelCallback, closeAllDialog, hardCostType);

    public static void RaiseTruckEvent(string soundID) => OnTruckEvent?.Invoke(soundID);

    public static void RaisePanelSnapped(SceneObject panel, SceneObject item) => PanelSnapped?.Invoke(panel, item);

    public static void RaisePlacementDone(SceneObject item, bool result) => PlacementDone?.Invoke(item, result);

    public static void RaisePlayerIDChanged(string newID) => PlayerIDChanged?.Invoke(newID);

    public static void RaisePlayState(bool enabled) => PlayState?.Invoke(enabled);

    public static void RaisePremiumCurrencyPurchased(string id, int amount) => PremiumCurrencyPurchased?.Invoke(id, amount);

    public static void RaiseQuestEvent(string questId, WQQuestEventType eventType) => QuestEvent?.Invoke(questId, eventType);

    public static void RaiseQuestHelp(string taskId) => QuestHelp?.Invoke(taskId);

    public static void RaiseQuestHooks() => QuestHooks?.Invoke();

    public static void RaiseQuestsLoaded() => QuestsLoaded?.Invoke();

    public static void RaiseQuestTaskCompleteEvent(ProtoQuest quest, ProtoQuestTask task) => QuestTaskCompleteEvent?.Invoke(quest, task);

    public static void RaiseQuestVisible(string questId, bool visible) => QuestVisible?.Invoke(questId, visible);

    public static void RaiseResourceChanged(
        string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow) =>
        ResourceChanged?.Invoke(inventoryName, itemName, amount, delta, allowMaxOverflow);

    public static void RaiseSound(string soundName) => Sound?.Invoke(soundName);

    public static void StopSound(string soundName) => StopSoundhander?.Invoke(soundName);

    public static void RaiseStoryPosted(
        string actionPath, string objectType, string objectPath) =>
        StoryPostedEvent?.Invoke(actionPath, objectType, objectPath);

    public static void RaiseDeed(DeedKind kind, int amount = 1, long which = 0) => DeedDone?.Invoke(kind, amount, which);

    public static void RaiseUICloseDialog(string dialogId) => UICloseDialog?.Invoke(dialogId);

    public static void RaiseUIFrozen(bool frozen) => UIFrozen?.Invoke(frozen);

    public static void RaiseUIOpenDialog(string dialogId) => UIOpenDialog?.Invoke(dialogId);

    public static void RaiseZoom(float scale, float minScale, float maxScale) => Zoom?.Invoke(scale, minScale, maxScale);

    public static void RaiseVisitZaziZazu(bool vis) => VisitZaziZazu?.Invoke(vis);

    public static bool RaiseVisitedZaziZazu() => VisitedZaziZazu?.Invoke() ?? false;

    public static void RaiseViewChristmasTree() => ViewChristmasTree?.Invoke();

    public static void RaiseViewChristmasSnow() => ViewChristmasSnow?.Invoke();

    public static void RaiseOpenGameCenter() => OpenGameCenterDialog?.Invoke();

    public static void RaiseStorePanel(bool show) => OpenCallback?.Invoke(show);

    public static void RaiseEnterSuperMarket(bool vis) => EnterSuperMarket?.Invoke(vis);

    public static bool RaiseEnteredSuperMarket() => EnteredSuperMarket?.Invoke() ?? false;

    public static void RaiseSetQuestIdleState(ProtoQuest quest) => SetQuestIdleState?.Invoke(quest);

    public static void RaiseGiftState(bool open) => GiftState?.Invoke(open);

    public static void RaisePlayerSuitClothChangEvent(string Suit) => PlayerSuitClothChangEvent?.Invoke(Suit);

    /// <summary>Drops all handlers before a reload, because the new managers subscribe again.</summary>
    public static void ClearGameDidLoad() => GameDidLoad = null;

    public static void HookupManagerDidLoadAction<T>(Action action)
    {
        if (!ManagerDidLoadActions.TryGetValue(typeof(T), out var actions))
            ManagerDidLoadActions[typeof(T)] = actions = [];
        actions.Add(action);
    }

    public static void RaiseManagerDidLoad<T>()
    {
        foreach (var action in GetManagerDidLoadActions<T>()?.ToArray() ?? [])
            action();
    }

    public static List<Action>? GetManagerDidLoadActions<T>() => ManagerDidLoadActions.GetValueOrDefault(typeof(T));
}
