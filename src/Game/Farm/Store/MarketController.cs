using System.Collections;

namespace Shopvane;

public delegate void MarketItemStartPlaceHandler(string itemId);

public delegate void MarketItemPlaceEventHandler(string itemId, bool canceled);

public delegate void MarketItemCrownBuyoutHandler(string currency, int amount, string? marketTab, string itemName, string? featureName);

/// <summary>
/// Turns purchases of the build store into things on the farm. A thing is paid once the player agrees to its place; until then giving it up costs nothing. Only
/// one thing at a time looks for its place.
/// </summary>
public partial class MarketController : Component
{
    private const float BusySeconds = 3f, FullSeconds = 6f;

    /// <summary>How long no window must be open before the purchase counts as given up, as one question may follow another.</summary>
    private const float SecondsBetweenQuestions = 0.5f;

    private SceneObject? _pendingItem;
    private string? _pendingItemId, _pendingItemCategory;
    private IProtoMarketItem? _pendingItemData;

    public static event MarketItemStartPlaceHandler? OnMarketItemStartPlace;

    public static event MarketItemPlaceEventHandler? OnMarketItemPlaceEvent;

    public static event MarketItemCrownBuyoutHandler? OnMarketItemCrownBuyout;

    public static event MarketItemStartPlaceHandler? OnMarketItemCrownBuyoutCancel;

    public static MarketController? Instance { get; private set; }

    /// <summary>Where a lesson wants the next thing to stand. An arrow points there meanwhile.</summary>
    [Runtime] public SceneObject? PlacementLocationGuideObject { get; set; }

    private Dictionary<string, int> Costs => (_pendingItemData!.purchaseCosts ?? []).ToDictionary();

    public override void Attached()
    {
        if (GetType() == typeof(MarketController))
            Instance = this;
    }

    public override void Start()
    {
        WQGameNotifications.MarketBuy += OnMarketBuy;
        WQGameNotifications.MarketButSpecial += OnMarketBuySpecial;
        WQEngineNotifications.PlacementDone += OnPlacementDone;
        WQGameNotifications.InventorySell += OnInventorySell;
        MarketPlacementState.ExitState += CancelPendingItem;
    }

    public override void OnDestroy()
    {
        WQGameNotifications.MarketBuy -= OnMarketBuy;
        WQGameNotifications.MarketButSpecial -= OnMarketBuySpecial;
        WQEngineNotifications.PlacementDone -= OnPlacementDone;
        WQGameNotifications.InventorySell -= OnInventorySell;
        MarketPlacementState.ExitState -= CancelPendingItem;
    }

    public static void RaiseMarketItemStartPlace(string itemId) => OnMarketItemStartPlace?.Invoke(itemId);

    public static void RaiseMarketItemPlaceEvent(string itemId, bool canceled) => OnMarketItemPlaceEvent?.Invoke(itemId, canceled);

    public static void RaiseMarketCrownBuyout(string currency, int amount, string? marketTab, string itemName, string? featureName) =>
        OnMarketItemCrownBuyout?.Invoke(currency, amount, marketTab, itemName, featureName);

    public static void RaiseMarketItemCrownBuyoutCancel(string itemId) => OnMarketItemCrownBuyoutCancel?.Invoke(itemId);

    public IProtoMarketItem? GetPendingItem() => _pendingItemData;

    /// <summary>Tells that all builders are busy, if the thing needs one; null when nothing keeps it from being built.</summary>
    public static string? WhyNobodyBuilds(IProtoMarketItem item) =>
        item is IProtoMultiStageBuilding { constructionTimeSeconds: > 0 } && !item.isGranted ? BuildingHeroController.Instance.Alive()?.AllBusy : null;

    /// <summary>Gives up the thing that looks for its place.</summary>
    public void CancelPendingItem()
    {
        if (_pendingItemId is not { } id)
            return;
        var item = _pendingItem;
        Forget();
        RaiseMarketItemPlaceEvent(id, canceled: true);
        LeavePlacement();
        if (item != null)
            Destroy(item);
    }

    private static void TellOfFullLand()
    {
        if (LandExpansionManager.Instance.Alive()?.NextPlot is null)
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Land_FullForGood") ?? "", BusySeconds);
        else
            ToasterHelper.ShowGenericActionToaster(
                VLoc.T("Dialogs", "Land_Full") ?? "", VLoc.T("Dialogs", "Land_Expansion_Toaster_Expand") ?? "",
                static () => OnTheFarm.Go(GameActionUtils.GoToNextPlot), FullSeconds);
    }

    private static void OnInventorySell(string itemId) => InventoryHelper.Currency?.Remove(itemId, 1, "MarketController.InventorySell");

    /// <summary>Asks whether to buy a companion, and pays for it.</summary>
    private static void OnMarketBuySpecial(string itemId, string category, Pet pet)
    {
        var offer = VLoc.T2("Dialogs", "MarketCard_BuyPet", "price", Currency.Words(pet.costType ?? "", pet.costValue)) ?? "";
        Question.Ask(VLoc.T("Dialogs", pet.name ?? "") ?? "", offer, () =>
        {
            if (pet.IsLock && InventoryHelper.Pay(pet.costType ?? "", pet.costValue, nameof(MarketController), "bonus_buythrough"))
                pet.IsLock = false;
        }, picture: pet.sprite);
    }

    private void OnMarketBuy(string itemId, IProtoMarketItem buyableItem, string? category)
    {
        // A player who takes out a second thing gives the first one back.
        CancelPendingItem();
        if (WhyNobodyBuilds(buyableItem) is { } busy)
        {
            ToasterHelper.ShowInfoToaster(busy, BusySeconds);
            if (BuildingHeroController.Instance?.BusySite is { } site)
                WQRtsCameraController.FocusCameraAt(site.Position, null);
            return;
        }
        // Nobody should look for a place in vain.
        if (!buyableItem.isGranted && ShortOfCosts.TellOfFinds(buyableItem))
            return;
        if (EntityPlacementController.Instance is not { } placement || MarketPlacementState.Instance is not { } state
            || TemplateOf(buyableItem) is not { } template || Camera.Main is null)
            return;
        var item = WQEntitiesManager.CreateEntity(template, WQTouchManager.GroundPositionFromScreen(new Vector2(Screen.Width, Screen.Height) / 2f), 1f);
        if (item.Get<WQDataScript>() is { } script)
            (script.ProtoInstanceName, script.PrefabName) = (itemId, WQArtSwap.MapPrefab(itemId, ""));
        Sleep(item, isAsleep: true);
        item.Get<MillStage>()?.SwitchVisualState();
        if (!FirstPlace.IsThereAny(item))
        {
            Destroy(item);
            TellOfFullLand();
            return;
        }
        _pendingItem = item;
        _pendingItemId = itemId;
        _pendingItemCategory = category;
        _pendingItemData = buyableItem;
        var states = WQGameStateManager.Instance!;
        if (MarketState.Instance is { } store)
            states.PopGameState(store);
        states.PushGameState(state);
        if (Pointer.IsDown)
        {
            item.Position = WQTouchManager.PointerPositionOnGround;
            Gestures.GoOnInWorld();
        }
        else
        {
            FirstPlace.Offer(item);
        }
        placement.SelectEntity(item);
        placement.ShowPrice(buyableItem.isGranted ? null : buyableItem.purchaseCosts);
        placement.SwitchEntityEnabled = false;
        placement.JustDragFromMarket = Pointer.IsDown;
        BouncyArrow.AttachArrow(PlacementLocationGuideObject, ArrowDirection.Down, 0f, 0f);
        RaiseMarketItemStartPlace(itemId);
    }

    private void OnPlacementDone(SceneObject item, bool result)
    {
        if (_pendingItem == null || item != _pendingItem)
            return;
        if (!result)
            CancelPendingItem();
        else if (InventoryHelper.GrantedMarketItems is { } granted && granted.GetCount(_pendingItemId!) > 0)
        {
            granted.Remove(_pendingItemId!, 1, "");
            Complete(isGranted: true);
        }
        else if (InventoryHelper.Currency?.DeductInventory(Costs, "MarketPlacementDone:" + _pendingItemId) == true)
            Complete(isGranted: false);
        else
            PromptBuyAll();
    }

    private void PromptBuyAll()
    {
        var id = _pendingItemId;
        new ShortOfCosts(_pendingItemData!, _pendingItemCategory, () => Complete(isGranted: false), CancelPendingItem, () => _pendingItemId == id).Ask();
        StartRoutine(GiveUpUnanswered(_pendingItem));
    }

    /// <summary>Cancels the purchase if the player closes a question without an answer, such as the one before a large sum is spent.</summary>
    private IEnumerator GiveUpUnanswered(SceneObject? item)
    {
        for (var asked = Clock.RealTime; Clock.RealTime < asked + SecondsBetweenQuestions;)
        {
            yield return null;
            if (WQUIManager.Instance?.HasOpenWindow == true)
                asked = Clock.RealTime;
        }
        if (item != null && item == _pendingItem)
            CancelPendingItem();
    }

    /// <summary>Puts the thing on the farm for good, once it was paid or given.</summary>
    private void Complete(bool isGranted)
    {
        var (item, id, data, category) = (_pendingItem!, _pendingItemId!, _pendingItemData!, _pendingItemCategory);
        Forget();
        Market.ForgetSuggestion(id);
        Sleep(item, isAsleep: false);
        WQEntitiesManager.Instance!.MoveEntity(item);
        // A thing that has to be built first brings its reward when it is done.
        if (item.Get<WQConstructableBuilding>() is { } building && data is IProtoMultiStageBuilding plan)
            building.StartConstruction(plan);
        else
            DooberBatch.SpawnBuildDoober(item, 0f);
        LeavePlacement();
        InventoryHelper.AddItem("items", id, 1, "marketBuy");
        InventoryHelper.AddProgress(1);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        WQGameNotifications.RaiseMarketBuyComplete(id, data, category ?? "", isGranted);
        RaiseMarketItemPlaceEvent(id, canceled: false);
        // A player who puts up a fence wants the next one.
        if (Market._selectedCategoryId == Market.Decorations && category == Market.Decorations)
            Market.OpenDialog(id);
    }

    private void Forget()
    {
        (_pendingItem, _pendingItemId, _pendingItemData) = (null, null, null);
        if (EntityPlacementController.Instance is { } placement)
            placement.SwitchEntityEnabled = true;
        if (PlacementLocationGuideObject != null)
            BouncyArrow.RemoveArrow();
        PlacementLocationGuideObject = null;
    }

    private static void LeavePlacement()
    {
        if (MarketPlacementState.Instance is { } state)
            WQGameStateManager.Instance?.PopGameState(state);
    }

    private static SceneObject? TemplateOf(IProtoMarketItem item) =>
        item is IProtoPrefab { prefab: { Length: > 0 } path } ? Assets.Load<SceneObject>(WQArtSwap.MapPrefab(((ProtoData)item).id, path)) : null;

    /// <summary>Keeps a thing from doing anything of its own while it looks for its place, or wakes it up.</summary>
    private static void Sleep(SceneObject item, bool isAsleep)
    {
        foreach (var component in item.Components.ToArray())
            if (component is not (Collider or Widget))
                component.Enabled = !isAsleep;
    }
}
