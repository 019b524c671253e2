namespace Shopvane;

/// <summary>A tool over the thing that needs it. The player takes it and drags it onto the thing.</summary>
public class ToolInteractionWindow : Component
{
    private const float DragDistance = 50f;

    public Sprite? ResourceIcon;
    public Label? ResourceAmount;
    public Sprite? ResourceIconSmall;

    /// <summary>Shown while nobody holds the tool.</summary>
    public SceneObject? IdleBackground;

    public SceneObject? ToolContainer;
    public Animation? TouchInteractAnimation;
    public ParticleSystem? TouchTrail;
    public Color NormalResourceColor = Color.White, NormalResourceOutlineColor = Color.Black;
    public Color OutOfResourceColor = Color.White, OutOfResourceOutlineColor = Color.Black;

    /// <summary>Where the held tool is, seen from the finger, in UI units.</summary>
    public Vector2 grip = new(-20f, 20f);

    protected SceneObject? _targetObject;
    protected Collider? _targetCollider;
    protected ToolInteractionState _currentState;
    protected bool _dragging;

    /// <summary>Where the finger took the tool, and where it was last, in pixels.</summary>
    protected Vector2 _startPosition, _prevPos;

    private ProtoInventoryItem? _resourceType;
    private int _currentAmount, _requirement;

    public bool IsActive => _currentState == ToolInteractionState.active;

    public bool IsActiveOrIdle => _currentState is ToolInteractionState.active or ToolInteractionState.idle;

    protected string Tool { get; private set; } = "";

    /// <summary>Whether the player has dragged the tool anywhere, instead of only tapping it.</summary>
    protected virtual bool WasDrawn => Vector2.Distance(Pointer.Position, _startPosition) > DragDistance;

    private WQUIFollowTarget? Follower => Get<WQUIFollowTarget>();

    public override void OnDestroy() => WQGameManager.VisitModeChanging -= OnVisitModeChanging;

    public virtual void Setup(string targetName, string resourceType, int requiredAmount, Collider? targetCollider, MillStage.Opertion_Type operationType)
    {
        Tool = resourceType;
        _resourceType = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(resourceType);
        (_requirement, _targetCollider) = (requiredAmount, targetCollider);
        _targetObject = targetCollider.Alive()?.Owner;
        SwitchState(ToolInteractionState.idle);
        if (_resourceType is not null)
            ResourceIcon.SetSpriteToFit(resourceType == FarmStorageManager.WATER_ID ? "watering-can" : _resourceType.icon);
        UpdateResource();
        WQGameManager.VisitModeChanging -= OnVisitModeChanging;
        WQGameManager.VisitModeChanging += OnVisitModeChanging;
    }

    public void SetRequirement(int requirement)
    {
        _requirement = requirement;
        UpdateResource();
    }

    /// <summary>Shows what one use takes, in red when the player has less. A tool that is never used up shows its name.</summary>
    public void UpdateResource()
    {
        _currentAmount = InventoryHelper.CountOf(Tool);
        if (ResourceAmount == null)
            return;
        var isEnough = _currentAmount >= _requirement;
        ResourceAmount.Text = _requirement > 0 ? LocaleFormatter.formatNumber(_requirement, "number") : _resourceType?.GetItemTitle() ?? "";
        ResourceAmount.color = isEnough ? NormalResourceColor : OutOfResourceColor;
        ResourceAmount.outline = isEnough ? NormalResourceOutlineColor : OutOfResourceOutlineColor;
    }

    public virtual void SwitchState(ToolInteractionState state)
    {
        if (state == _currentState)
            return;
        _currentState = state;
        _dragging = false;
        var isIdle = state == ToolInteractionState.idle;
        IdleBackground.Show(isIdle);
        ToolContainer.Show(state != ToolInteractionState.inactive);
        // In the hand the tool goes with the finger, not with its target.
        if (Follower is { } follower)
            follower.Enabled = isIdle;
        if (TouchInteractAnimation != null)
            Play(TouchInteractAnimation, IsActive);
        if (TouchTrail != null && IsActive)
            TouchTrail.Play();
        else if (TouchTrail != null)
            TouchTrail.Stop();
    }

    [Callable]
    public virtual void OnPress(bool pressed)
    {
        if (!pressed)
        {
            // In a lesson about the stroke a tap isn't enough.
            if (!WasDrawn && Pointer.Allows is null && _targetObject.Alive() is { } target)
                UseOn(target);
            PutAway();
            return;
        }
        _startPosition = _prevPos = Pointer.Position;
        SwitchState(ToolInteractionState.active);
    }

    public virtual void OnVisitModeChanging(bool visit) => Owner.Active = !visit;

    public override void Update()
    {
        if (InventoryHelper.CountOf(Tool) != _currentAmount)
            UpdateResource();
        if (IsActive)
            FollowFinger();
    }

    /// <summary>Works at each move, because the finger may be lifted in the same frame.</summary>
    [Callable]
    public void OnDrag(Vector2 way) => Work();

    /// <summary>What the tool does while it is held.</summary>
    protected virtual void Work() => WorkOnTarget();

    protected void WorkOnTarget()
    {
        if (IsActive && !_dragging && _targetCollider != null && Pointer.Position != _prevPos && Camera.Main is { } camera
            && _targetCollider.Hit(camera.ScreenToRay(Pointer.Position)) is not null)
        {
            _targetObject.Alive()?.Get<RemovableObstacle>()?.CheckPayment();
            _dragging = true;
        }
        _prevPos = Pointer.Position;
        UpdateDrag(DragDistance);
    }

    /// <summary>Uses the tool once it has touched its target and was dragged far enough.</summary>
    protected virtual void UpdateDrag(float distanceThreshold)
    {
        if (!IsActive || !_dragging || Vector2.Distance(Pointer.Position, _startPosition) <= distanceThreshold || _targetObject == null)
            return;
        if (_targetObject.Get<IToolInteractDelegate>().Alive() is not { } target)
            return;
        target.OnInteract(Tool);
        SwitchState(ToolInteractionState.inactive);
    }

    /// <summary>Uses a tool that was only tapped on the thing over which it lies.</summary>
    protected virtual void UseOn(SceneObject target)
    {
        target.Get<RemovableObstacle>()?.CheckPayment();
        target.Get<IToolInteractDelegate>()?.OnInteract(Tool);
    }

    protected void PutAway()
    {
        ToolInteractController.Instance?.EndInteractionMode();
        if (this != null)
            Destroy(Owner);
    }

    private void FollowFinger()
    {
        if (Camera.Showing(Owner.Layer) is not { } camera)
            return;
        // It is the tool that goes to the hand, not the middle of its window.
        var inWindow = ToolContainer != null ? ToolContainer.LocalPosition : Vector3.Zero;
        var way = grip - new Vector2(inWindow.X, inWindow.Y);
        var place = camera.ScreenToWorld(new Vector3(Pointer.Position + way * Screen.PixelsPerUnit, 0f));
        Owner.Position = place with { Z = Owner.Position.Z };
    }

    private static void Play(Animation animation, bool isPlaying)
    {
        if (isPlaying)
        {
            animation.Play();
            return;
        }
        animation.Rewind();
        animation.Sample();
        animation.Stop();
    }
}
