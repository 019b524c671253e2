namespace Shopvane;

/// <summary>
/// Moves what stands on the farm, and what was just bought. The thing follows the finger from cell to cell, over tiles that tell whether it may stand there.
/// Until the player agrees, it belongs to its old place.
/// </summary>
public partial class EntityPlacementController : Component, IGestureListener
{
    /// <summary>While a thing is moved, it floats a little and stands back, so that the tiles before it can be seen. Plants stay over their soil.</summary>
    private static readonly Vector3 Floating = new(0f, 9f, 24f), FloatingPlant = new(0f, 9f, 0f);

    /// <summary>How many cells around the thing show whether they are free.</summary>
    private const int SeenAround = 6;

    private static readonly Color Blocked = Color.Parse("#FFA593");

    public EntityFootprint? FootprintObject;

    /// <summary>Shows the free cells around the thing. It lies below the footprint.</summary>
    public EntityFootprint? surroundings;

    private static IDisposable? blobSavePauseHandle;

    private SceneObject? _selectedEntity;
    private PlacementHUD? _entityHUD;
    private Vector3 _selectedEntityPosition, _fingerOffset;
    private bool _isHolding, _dragging;

    /// <summary>Raised when the finger has put the thing down on free ground.</summary>
    public static event Action? SlamAnimationStarted;

    public static EntityPlacementController? Instance => WQEntitiesManager.Instance?.GetInChildren<EntityPlacementController>();

    /// <summary>The buttons over a thing that is moved.</summary>
    [Runtime] public SceneObject? MoveOnly_PlacementHUDPrefab { get; set; }

    /// <summary>The buttons over a thing that can also be sold.</summary>
    [Runtime] public SceneObject? MoveSell_PlacementHUDPrefab { get; set; }

    /// <summary>Whether taps may take up other things. They can't while a new one looks for its place.</summary>
    [Runtime] public bool SwitchEntityEnabled { get; set; } = true;

    /// <summary>Whether the finger still holds the thing since it came out of the store: the next drag moves it, wherever that begins.</summary>
    [Runtime] public bool JustDragFromMarket { get; set; }

    private WQObstruction? Obstruction => _selectedEntity == null ? null : _selectedEntity.Get<WQObstruction>();

    /// <summary>Puts back what is in the air when the game closes, so that it is saved in its old place.</summary>
    public override void OnApplicationQuit() => PlacementDone(confirm: false);

    public override void OnDestroy() => ResumeSaving();

    public override void Update()
    {
        // The thing is gone, whatever the reason.
        if (_isHolding && _selectedEntity == null)
            DeselectEntity();
    }

    public bool HandleGesture(WQGestureEvent gesture) => gesture switch
    {
        WQTapEvent => HandleTap(gesture.Position),
        WQDragEvent drag => HandleDrag(drag),
        _ => false,
    };

    public bool IsEntitySelected() => _selectedEntity != null;

    /// <summary>Whether something else stands where the thing is now.</summary>
    public bool isEntityObstructed() =>
        Obstruction is { } own && WQObstructionManager.Instance is { } grid && grid.IsAreaObstructed(_selectedEntity!.Position, own.sizeX, own.sizeZ);

    /// <summary>Takes a thing up. The one that was up before stays where it was moved to, if that ground is free.</summary>
    public void SelectEntity(SceneObject? newEntity, bool sellEnabled = false)
    {
        if (newEntity == null)
        {
            DeselectEntity();
            return;
        }
        newEntity.Get<EventComponent>()?.FireEvent(RBAnimationEvent.CreateEvent(RBAnimationEvent.ANIMATION_BEGIN_EVENT, -1f));
        newEntity.Get<EventComponent>()?.FireEvent(MovementEvent.CreateEvent(MovementEvent.MOVEMENT_BEGIN_EVENT));
        ResumeSaving();
        var isAnother = newEntity != _selectedEntity && SwitchEntityEnabled;
        if (isAnother && _selectedEntity != null)
        {
            KeepIfFree();
            PutDown();
            Settle(_selectedEntity, isKept: true);
        }
        // A save must not catch the thing in the air.
        blobSavePauseHandle = WQGameManager.GetBlobSavePauseHandle();
        if (!isAnother)
            return;
        (_selectedEntity, _selectedEntityPosition) = (newEntity, newEntity.Position);
        (WQArtSwap.Held, _isHolding) = (newEntity, true);
        Obstruction?.Remove();
        Raise(isUp: true);
        ShowHud(sellEnabled);
        MoveTo(newEntity.Position);
        newEntity.Get<IEntityPlacementListener>()?.OnSelect();
    }

    /// <summary>Puts the thing back into its place and ends the moving.</summary>
    public void DeselectEntity()
    {
        ResumeSaving();
        if (!_isHolding)
            return;
        _isHolding = false;
        // The second half of a double click on the buttons isn't meant for what lies behind them.
        Pointer.NoteChange();
        if (_selectedEntity != null)
            PutDown();
        _selectedEntity = WQArtSwap.Held = null;
        if (FootprintObject != null)
            FootprintObject.Owner.Active = false;
        if (_entityHUD != null)
            Destroy(_entityHUD.Owner);
        if (EditState.Instance != null)
            WQGameStateManager.Instance?.PopGameState(EditState.Instance);
    }

    /// <param name="confirm">Leaves the thing where it is now, if that ground is free. Otherwise it goes back.</param>
    public void PlacementDone(bool confirm)
    {
        var entity = _selectedEntity;
        if (entity == null)
            return;
        if (confirm)
            KeepIfFree();
        DeselectEntity();
        Settle(entity, confirm);
    }

    /// <summary>Shows the price above what is being bought.</summary>
    public void ShowPrice(IReadOnlyList<KeyValuePair<string, int>>? costs)
    {
        if (_entityHUD != null && costs is { Count: > 0 })
            _entityHUD.ShowPrice(costs[0].Key, costs[0].Value);
    }

    /// <summary>Registers and saves what was put down, and tells others of it.</summary>
    private void Settle(SceneObject entity, bool isKept)
    {
        if (isKept && SwitchEntityEnabled)
            WQEntitiesManager.Instance!.MoveEntity(entity);
        InventoryHelper.AddProgress(1);
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        WQEngineNotifications.RaisePlacementDone(entity, isKept);
        ItemManager.Instance?.CheckForAndNotifyOfMarketUnlocks();
        if (entity == null)
            return;
        entity.Get<EventComponent>()?.FireEvent(RBAnimationEvent.CreateEvent(RBAnimationEvent.ANIMATION_END_EVENT, -1f));
    }

    private static void ResumeSaving()
    {
        blobSavePauseHandle?.Dispose();
        blobSavePauseHandle = null;
    }

    /// <summary>A tap on another thing takes that up; a tap beside everything agrees to the place, or sends a new thing back to the store.</summary>
    private bool HandleTap(Vector2 position)
    {
        if (!SwitchEntityEnabled)
        {
            if (_selectedEntity != null && !IsUnder(position))
                PlacementDone(confirm: false);
            return false;
        }
        foreach (var hit in HitsAt(position))
            if (hit.Collider.Owner.Get<HoldToEdit>() is { Enabled: true } movable)
            {
                SelectEntity(movable.Subject, movable.CanBeSold);
                return true;
            }
        PlacementDone(confirm: true);
        return false;
    }

    private bool HandleDrag(WQDragEvent drag)
    {
        if (_selectedEntity == null)
            return false;
        if (drag.Phase == GesturePhase.End)
        {
            JustDragFromMarket = false;
            if (!_dragging)
                return false;
            _dragging = false;
            Land();
            return true;
        }
        if (!_dragging)
        {
            var start = drag.Position - drag.Delta;
            if (!JustDragFromMarket && (drag.Phase != GesturePhase.Begin || !IsUnder(start)))
                return false;
            _dragging = true;
            _fingerOffset = JustDragFromMarket ? Vector3.Zero : _selectedEntity.Position - WQTouchManager.GroundPositionFromScreen(start);
            JustDragFromMarket = false;
        }
        MoveTo(WQTouchManager.GroundPositionFromScreen(drag.Position) + _fingerOffset);
        return true;
    }

    private static List<RayHit> HitsAt(Vector2 position) =>
        Camera.Main is { } camera ? Rays.All(camera.ScreenToRay(position), EntityTouchController.MaskWith([])) : [];

    /// <summary>Whether the thing or one of its tiles lies under a point of the screen.</summary>
    private bool IsUnder(Vector2 position)
    {
        if (HitsAt(position).Exists(hit => hit.Collider.Owner == _selectedEntity))
            return true;
        if (Obstruction is not { } own)
            return false;
        var away = Vector3.Abs(WQTouchManager.GroundPositionFromScreen(position) - _selectedEntity!.Position) * 2f / WQObstructionManager.tileSize;
        return away.X <= own.sizeX && away.Z <= own.sizeZ;
    }

    private void MoveTo(Vector3 position)
    {
        var entity = _selectedEntity!;
        var height = entity.Position.Y;
        if (Obstruction is { } own)
        {
            // Snapping rounds down to the edge of a cell, where things of an even size stand. With half a cell more it finds the nearest edge.
            var half = new Vector3((own.sizeX + 1) % 2, 0f, (own.sizeZ + 1) % 2) * (WQObstructionManager.tileSize / 2f);
            position = own.GetSnappedPositionForPosition(position + half);
            if (FootprintObject != null)
            {
                FootprintObject.Owner.Active = true;
                FootprintObject.Owner.Position = position;
                Show(FootprintObject, 0);
                Show(surroundings, SeenAround);
            }
        }
        entity.Position = position with { Y = height };
        var isBlocked = isEntityObstructed();
        Paint(isBlocked ? Blocked : Color.White);
        if (_entityHUD != null)
            _entityHUD.SetCanConfirm(!isBlocked, false);
        entity.Get<EventComponent>()?.FireEvent(MovementEvent.CreateEvent(MovementEvent.POSITION_CHANGED_EVENT));

        void Show(EntityFootprint? tiles, int around)
        {
            if (tiles == null)
                return;
            tiles.UpdateFootprint(position, own.sizeX + 2 * around, own.sizeZ + 2 * around);
            tiles.UpdateFootprint(position);
        }
    }

    /// <summary>Called when the finger lets go of the thing.</summary>
    private void Land()
    {
        if (isEntityObstructed())
            return;
        SlamAnimationStarted?.Invoke();
        EntityTouchController.Instance?.touchFeedback.Alive()?.PlaySimpleDeformationEffect(_selectedEntity!);
        if (_entityHUD != null)
            _entityHUD.SetCanConfirm(true, true);
        if (SwitchEntityEnabled && _selectedEntity!.Get<WQDataScript>() is { } script)
            WQEngineNotifications.RaiseEntityMove(script.ProtoInstanceName);
    }

    private void KeepIfFree()
    {
        if (!isEntityObstructed())
            _selectedEntityPosition = _selectedEntity!.Position;
    }

    private void PutDown()
    {
        // A squash that still runs would leave the thing crooked.
        EntityTouchController.Instance?.touchFeedback.Alive()?.AnimationEnded();
        Raise(isUp: false);
        Paint(Color.White);
        _selectedEntity!.Position = _selectedEntityPosition;
        Obstruction?.Add();
        _dragging = JustDragFromMarket = false;
        _selectedEntity.Get<IEntityPlacementListener>()?.OnDeselect();
    }

    /// <summary>Lifts the thing, which is then seen before everything else, or puts it down again.</summary>
    private void Raise(bool isUp)
    {
        var way = _selectedEntity!.Get<MillStage>() != null ? FloatingPlant : Floating;
        foreach (var picture in _selectedEntity!.GetAllInChildren<Stands>(includeInactive: true))
        {
            picture.Owner.LocalPosition += isUp ? way : -way;
            picture.Owner.GetOrAdd<Floats>().Enabled = isUp;
        }
    }

    private void Paint(Color color)
    {
        foreach (var picture in _selectedEntity!.GetAllInChildren<Prop>(includeInactive: true))
            picture.color = color;
    }

    private void ShowHud(bool sellEnabled)
    {
        var template = sellEnabled && MoveSell_PlacementHUDPrefab != null ? MoveSell_PlacementHUDPrefab : MoveOnly_PlacementHUDPrefab;
        if (WQUIManager.Instance is not { } ui || template == null)
            return;
        if (_entityHUD != null && _entityHUD.Sells != sellEnabled)
            DestroyNow(_entityHUD.Owner);
        if (_entityHUD == null)
            _entityHUD = ui.CreateUIElement<PlacementHUD>(template);
        if (_entityHUD == null)
            return;
        _entityHUD.Delegate = this;
        var follower = _entityHUD.Get<WQUIFollowTarget>()!;
        // Pictures face the camera, so their height counts along the camera's own upward direction.
        follower.worldOffset = Vector3.Transform(Vector3.UnitY, Camera.Main!.Owner.Rotation) * (_selectedEntity!.Get<Collider>()?.WorldBounds.Size.Y ?? 0f);
        follower.Target = _selectedEntity;
    }
}
