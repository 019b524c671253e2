namespace Shopvane;

/// <summary>
/// Offers the tool for a thing that the player tapped, until it is used or the player touches something else. Only one is out
/// at a time.
/// </summary>
public class ToolInteractController : Component, IGestureListener
{
    /// <summary>The tool that works on a single thing.</summary>
    public SceneObject? ToolUIPrefab;

    /// <summary>The tool that works on one field after another.</summary>
    public SceneObject? ToolUIPrefab2;

    private SceneObject? _firstHit;
    private ToolInteractionWindow? _toolUI;

    /// <summary>Raised with true when a tool was used, and with false when it was put away.</summary>
    public event Action<bool>? EndInteractionCallback;

    public static ToolInteractController? Instance { get; private set; }

    /// <summary>The object of the open tool.</summary>
    public SceneObject? toolUIElement => _toolUI.Alive()?.Owner;

    public bool IsInteracting => _toolUI != null;

    /// <summary>The item of the tool that is out.</summary>
    public string Tool { get; private set; } = "";

    public MillStage.Opertion_Type Operation { get; private set; }

    public override void Attached()
    {
        if (Instance == null)
            Instance = this;
    }

    public override void Start()
    {
        WQEngineNotifications.UIFrozen += UIFrozenCallback;
        MillStage.ObjectToolCompleteTap += OnToolComplete;
        ObjectToolInteractStage.ObjectToolCompleteTap += OnToolComplete;
        ObstacleStage.ObstacleStageCompleteTap += OnToolComplete;
        MoneyTreeScript.CompleteSteal += OnToolComplete;
        WQGameManager.VisitModeChanged += OnVisitModelChanged;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.UIFrozen -= UIFrozenCallback;
        MillStage.ObjectToolCompleteTap -= OnToolComplete;
        ObjectToolInteractStage.ObjectToolCompleteTap -= OnToolComplete;
        ObstacleStage.ObstacleStageCompleteTap -= OnToolComplete;
        MoneyTreeScript.CompleteSteal -= OnToolComplete;
        WQGameManager.VisitModeChanged -= OnVisitModelChanged;
    }

    /// <summary>Puts the tool away when a menu of the HUD takes its place.</summary>
    public override void Update()
    {
        if (_toolUI != null && Fold.Current is not null)
            EndInteractionMode();
    }

    /// <param name="tool">The tool's item.</param>
    /// <param name="requiredAmount">How many one use takes.</param>
    /// <param name="targetObject">What was tapped.</param>
    /// <param name="highlight">Whether to light up the target.</param>
    /// <param name="operationType">With anything but the default, the tool may go on over other fields.</param>
    public void EnterInteractionMode(string tool, int requiredAmount, SceneObject targetObject, bool highlight, MillStage.Opertion_Type operationType)
    {
        Owner.Active = true;
        DarkenTarget();
        _firstHit = targetObject;
        (Tool, Operation) = (tool, operationType);
        if (highlight)
            targetObject.Get<EventComponent>()?.FireEvent(TouchEvent.CreateEvent(TouchEvent.HIGHLIGHT_BEGIN_EVENT, 2));
        if (_toolUI == null)
        {
            var template = operationType == MillStage.Opertion_Type.DEFAULT ? ToolUIPrefab : ToolUIPrefab2;
            _toolUI = WQUIManager.Instance?.CreateUIElement<ToolInteractionWindow>(template);
        }
        if (_toolUI == null)
            return;
        BouncyArrow.HideBehind(_toolUI);
        if (_toolUI.Get<WQUIFollowTarget>() is { } follower)
        {
            follower.Target = targetObject;
            // Fields are flat; all else stands as high as its picture.
            if (!targetObject.Name.Contains("Crop", StringComparison.Ordinal) && targetObject.GetInChildren<Prop>() is { } picture)
                follower.worldOffset = new Vector3(0f, (picture.Size.Y - picture.foot) * picture.Owner.LocalScale.Y, 0f);
        }
        _toolUI.Setup(targetObject.Name, tool, requiredAmount, targetObject.Get<Collider>(), operationType);
    }

    public void EndInteractionMode()
    {
        if (_toolUI == null && _firstHit == null)
            return;
        DarkenTarget();
        _firstHit = null;
        if (_toolUI != null)
        {
            // The pointer may go on over other fields in this very frame.
            _toolUI.SwitchState(ToolInteractionState.inactive);
            Destroy(_toolUI.Owner);
        }
        _toolUI = null;
        EndInteractionCallback?.Invoke(false);
    }

    public bool IsSelected(SceneObject obj) => _firstHit != null && _firstHit == obj;

    /// <summary>Called when a tool was used.</summary>
    public void OnToolComplete(IProtoToolInteractStage? interactData) => EndInteractionCallback?.Invoke(true);

    /// <summary>Puts the tool away when the player does something elsewhere. Others still hear of the gesture.</summary>
    public bool HandleGesture(WQGestureEvent gesture)
    {
        if (gesture.Phase == GesturePhase.End || gesture is WQFingerUpEvent or WQTapEvent)
            EndInteractionMode();
        return false;
    }

    private void UIFrozenCallback(bool freeze)
    {
        if (freeze)
            EndInteractionMode();
    }

    private void OnVisitModelChanged(bool visit) => EndInteractionMode();

    private void DarkenTarget()
    {
        if (_firstHit != null)
            _firstHit.Get<EventComponent>()?.FireEvent(TouchEvent.CreateEvent(TouchEvent.HIGHLIGHT_END_EVENT, 0));
    }
}
