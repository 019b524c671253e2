namespace Shopvane;

public delegate void MarketItemStartPlaceHandler(string itemId);

public delegate void MarketItemPlaceEventHandler(string itemId, bool canceled);

public delegate void MarketItemCrownBuyoutHandler(string currency, int amount, string? marketTab, string itemName, string? featureName);

/// <summary>
/// Makes a purchase of the build store a thing on the farm. It is paid once its place is agreed to; until then giving it up costs
/// nothing. At most one thing looks for its place.
/// </summary>
public partial class MarketController : Component
{
    /// <summary>From the middle, in parts of the window.</summary>
    private const float InView = 0.4f;

    /// <summary>How far what grows stands out of its field.</summary>
    private const float CropHeight = 45f;

    /// <summary>So many cells behind a house cannot be seen.</summary>
    private const int RowsBehindHouse = 3;

    private SceneObject? _pendingItem;
    private string? _pendingItemId, _pendingItemCategory;
    private IProtoMarketItem? _pendingItemData;

    public static MarketController? Instance { get; private set; }

    public static event MarketItemStartPlaceHandler? OnMarketItemStartPlace;

    public static event MarketItemPlaceEventHandler? OnMarketItemPlaceEvent;

    public static event MarketItemCrownBuyoutHandler? OnMarketItemCrownBuyout;

    public static event MarketItemStartPlaceHandler? OnMarketItemCrownBuyoutCancel;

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

    /// <summary>Where a lesson wants the next thing to stand: an arrow points there meanwhile.</summary>
    [Runtime] public SceneObject? PlacementLocationGuideObject { get; set; }

    public IProtoMarketItem? GetPendingItem() => _pendingItemData;

    /// <summary>Gives up what looks for its place.</summary>
    public void CancelPendingItem()
    {
        if (_pendingItemId is not { } id)
            return;
        var item = _pendingItem;
        Forget();
        RaiseMarketItemPlaceEvent(id, true);
        LeavePlacement();
        if (item != null)
            Destroy(item);
    }

    private static void OnInventorySell(string itemId) => InventoryHelper.Currency?.Remove(itemId, 1, "MarketController.InventorySell");

    /// <summary>A companion for gems.</summary>
    private static void OnMarketBuySpecial(string itemId, string category, Pet pet) =>
        Question.Ask(VLoc.T("Dialogs", pet.name ?? "") ?? "", VLoc.T2("Dialogs", "MarketCard_BuyPet", "price", Currency.Words(pet.costType ?? "", pet.costValue)) ?? "", () =>
        {
            if (pet.IsLock && InventoryHelper.Pay(pet.costType ?? "", pet.costValue, nameof(MarketController), "bonus_buythrough"))
                pet.IsLock = false;
        }, picture: pet.sprite);

    private void OnMarketBuy(string itemId, IProtoMarketItem buyableItem, string? category)
    {
        // Whoever takes a second thing gives the first one back.
        CancelPendingItem();
        if (EntityPlacementController.Instance is not { } placement || MarketPlacementState.Instance is not { } state
            || TemplateOf(buyableItem) is not { } template || Camera.Main is null)
            return;
        var item = WQEntitiesManager.CreateEntity(template, WQTouchManager.GroundPositionFromScreen(new Vector2(Screen.Width, Screen.Height) / 2f), 1f);
        if (item.Get<WQDataScript>() is { } script)
            (script.ProtoInstanceName, script.PrefabName) = (itemId, WQArtSwap.MapPrefab(itemId, ""));
        Sleep(item, true);
        item.Get<MillStage>()?.SwitchVisualState();
        (_pendingItem, _pendingItemId, _pendingItemCategory, _pendingItemData) = (item, itemId, category, buyableItem);
        var states = WQGameStateManager.Instance!;
        if (MarketState.Instance is { } store)
            states.PopGameState(store);
        states.PushGameState(state);
        if (Pointer.IsDown)
            item.Position = WQTouchManager.PointerPositionOnGround;
        else
            OfferPlace(item);
        placement.SelectEntity(item);
        placement.ShowPrice(buyableItem.purchaseCosts);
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
            Complete(true);
        }
        else if (item.Get<MultiStageBuilding>() != null && BuildingHeroController.Instance.Alive()?.CheckHasHeroToBuilding() == false)
        {
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Builders_AllBusy") ?? "");
            CancelPendingItem();
        }
        else if (InventoryHelper.Currency?.DeductInventory(Costs, "MarketPlacementDone:" + _pendingItemId) == true)
            Complete(false);
        else
            PromptBuyAll();
    }

    private Dictionary<string, int> Costs => (_pendingItemData!.purchaseCosts ?? []).ToDictionary();

    /// <summary>Paid, or given: it stands on the farm from now on.</summary>
    private void Complete(bool isGranted)
    {
        var (item, id, data, category) = (_pendingItem!, _pendingItemId!, _pendingItemData!, _pendingItemCategory);
        Forget();
        Sleep(item, false);
        WQEntitiesManager.Instance!.MoveEntity(item);
        // What has to be built first brings its reward when it stands.
        if (item.Get<WQConstructableBuilding>() is { } building && data is IProtoMultiStageBuilding plan)
            building.StartConstruction(plan);
        else
            DooberBatch.SpawnBuildDoober(item, 0f);
        LeavePlacement();
        InventoryHelper.AddItem("items", id, 1, "marketBuy");
        InventoryHelper.AddProgress(1);
        WQGameManager.Instance?.SaveUserBlob(true);
        WQGameNotifications.RaiseMarketBuyComplete(id, data, category ?? "", isGranted);
        RaiseMarketItemPlaceEvent(id, false);
        // Whoever puts up a fence wants the next one.
        if (Market._selectedCategoryId == Market.Decorations && category == Market.Decorations)
            Market.OpenDialog(id);
    }

    /// <summary>Nobody has shown where it shall stand: the nearest free place is a good beginning, and comes into view.</summary>
    private static void OfferPlace(SceneObject item)
    {
        if (item.Get<WQObstruction>() is not { } footprint || WQObstructionManager.Instance is not { } grid)
            return;
        // Houses want some air between them; fields lie side by side.
        var isHouse = IsHouse(item);
        var height = MathF.Max(CropHeight, item.Get<Collider>()?.WorldBounds.Size.Y ?? 0f);
        var start = BesideItsLike(item) ?? item.Position;
        if (!(isHouse && grid.FindNearestOpenLocation(start, footprint, 1, InSight, out var free))
            && !grid.FindNearestOpenLocation(start, footprint, 0, InSight, out free)
            && !grid.FindNearestOpenLocation(start, footprint, 0, place => !IsCovered(place, place.Z), out free)
            && !grid.FindNearestOpenLocation(start, footprint, 0, static _ => true, out free))
            return;
        item.Position = free;
        // Above it float its price and the buttons.
        var (seen, top) = (Camera.Main!.WorldToScreen(free), Camera.Main.WorldToScreen(free + new Vector3(0f, height, 0f)));
        if (seen.X < Screen.Width * 0.3f || seen.X > Screen.Width * 0.85f || seen.Y < Screen.Height * 0.15f || top.Y > Screen.Height * 0.82f)
            WQRtsCameraController.Instance?.FocusAtClampedLocation(free, 0f);

        // Nothing hides it there, and it hides nothing. A house that is still being built will hide what stands right behind it.
        bool InSight(Vector3 place)
        {
            var cell = WQObstructionManager.tileSize;
            var side = new Vector3(footprint.sizeX * cell * 0.4f, 0f, 0f);
            // A boulder may cover no more than the doorstep.
            var doorstep = place - new Vector3(0f, 0f, footprint.sizeZ * cell * 0.4f);
            if (isHouse && (IsOverAnother(doorstep - side, item) || IsOverAnother(doorstep, item) || IsOverAnother(doorstep + side, item)))
                return false;
            if (IsCovered(place, float.MaxValue))
                return false;
            for (var row = 1; row <= RowsBehindHouse; row++)
            {
                var front = place - new Vector3(0f, 0f, (footprint.sizeZ / 2f + row - 0.5f) * cell);
                if (IsBuildingSite(front - side) || IsBuildingSite(front + side))
                    return false;
            }
            return true;
        }

        // Whether something is seen at the same spot that stands nearer than this.
        bool IsCovered(Vector3 place, float nearer)
        {
            var side = new Vector3(footprint.sizeX * WQObstructionManager.tileSize * 0.4f, 0f, 0f);
            for (var up = Vector3.Zero; up.Y <= height; up.Y += WQObstructionManager.tileSize * 0.7f)
                if (IsOverAnother(place + up - side, item, nearer) || IsOverAnother(place + up + side, item, nearer))
                    return true;
            return false;
        }
    }

    /// <summary>Whether a point of the world is seen before or behind what stands on the farm. Fields and animals may stand in rows, workshops hide each other.</summary>
    private static bool IsOverAnother(Vector3 point, SceneObject item, float nearer = float.MaxValue) => HitsAt(point).Exists(hit =>
        hit.Collider.Owner is var other && other != item && other.Position.Z < nearer
        && (other.Get<MillStage>() != null ? IsHouse(other) || KindOf(other) != KindOf(item) : hit.Collider is PictureCollider || other.Get<WQDataScript>() != null));

    private static bool IsHouse(SceneObject thing) => thing.Get<WQObstruction>()?.sizeX > 2;

    private static bool IsBuildingSite(Vector3 point) => HitsAt(point).Exists(static hit => hit.Collider.Owner.Get<MultiStageConstructionSite>() != null);

    private static List<RayHit> HitsAt(Vector3 point)
    {
        var camera = Camera.Main!;
        var seen = camera.WorldToScreen(point);
        return Rays.All(camera.ScreenToRay(new Vector2(seen.X, seen.Y)), EntityTouchController.MaskWith([]));
    }

    /// <summary>What grows goes to the fields, and animals to the animals, if the player sees any.</summary>
    private static Vector3? BesideItsLike(SceneObject item) =>
        KindOf(item) is { } kind
            ? SceneObject.FindAll<MillStage>().Select(static stage => stage.Owner).Where(other => other != item && KindOf(other) == kind && LessonOverlay.DistanceFromMiddle(other) < InView)
                .MinBy(LessonOverlay.DistanceFromMiddle)?.Position
            : null;

    private static int? KindOf(SceneObject producer) => (producer.Get<WQDataScript>()?.Data as ProtoMill)?.marketCategory;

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
        HUDTween.RaiseReset(HUDTweenType.disperse);
    }

    private static SceneObject? TemplateOf(IProtoMarketItem item) =>
        item is IProtoPrefab { prefab: { Length: > 0 } path } ? Assets.Load<SceneObject>(WQArtSwap.MapPrefab(((ProtoData)item).id, path)) : null;

    /// <summary>While it looks for its place it does nothing of its own.</summary>
    private static void Sleep(SceneObject item, bool isAsleep)
    {
        foreach (var component in item.Components.ToArray())
            if (component is not (Collider or Widget))
                component.Enabled = !isAsleep;
    }
}
