namespace Shopvane;

/// <summary>A tool over the thing that needs it. The player takes it and drags it onto the thing.</summary>
public class ToolInteractionWindow : Component
{
    private const float DragDistance = 50f;

    public Sprite? ResourceIcon;
    public Label? ResourceAmount;
    public Sprite? ResourceIconSmall;

    /// <summary>Seen while nobody holds it.</summary>
    public SceneObject? IdleBackground;

    public SceneObject? ToolContainer;
    public Animation? TouchInteractAnimation;
    public ParticleSystem? TouchTrail;
    public Color NormalResourceColor = Color.White, NormalResourceOutlineColor = Color.Black;
    public Color OutOfResourceColor = Color.White, OutOfResourceOutlineColor = Color.Black;

    /// <summary>From the finger to the tool in the hand, in UI units.</summary>
    public Vector2 grip = new(-20f, 20f);

    protected SceneObject? _targetObject;
    protected Collider? _targetCollider;
    protected ToolInteractionState _currentState;
    protected bool _dragging;

    /// <summary>Pixels on the screen.</summary>
    protected Vector2 _startPosition, _prevPos;

    private ProtoInventoryItem? _resourceType;
    private int _currentAmount, _requirement;

    public bool IsActive => _currentState == ToolInteractionState.active;

    public bool IsActiveOrIdle => _currentState is ToolInteractionState.active or ToolInteractionState.idle;

    protected string Tool { get; private set; } = "";

    /// <summary>Whether the player has taken it anywhere, or only tapped it.</summary>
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

    /// <summary>What one use takes, in red when the player has less. A tool that is never used up is called by its name.</summary>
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
        // In the hand it goes with the finger.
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
            // A lesson about the stroke wants to see it.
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
        Work();
    }

    /// <summary>What a held tool does.</summary>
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

    /// <summary>It must have touched its target on its way, whichever that is.</summary>
    protected virtual void UpdateDrag(float distanceThreshold)
    {
        if (!IsActive || !_dragging || Vector2.Distance(Pointer.Position, _startPosition) <= distanceThreshold || _targetObject == null)
            return;
        if (_targetObject.Get<IToolInteractDelegate>().Alive() is not { } target)
            return;
        target.OnInteract(Tool);
        SwitchState(ToolInteractionState.inactive);
    }

    /// <summary>The player has only tapped the tool: it is meant for what it lies over.</summary>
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
        // The tool lies somewhere in its window; it is the tool that goes to the hand.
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
