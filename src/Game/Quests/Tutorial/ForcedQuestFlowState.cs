namespace Shopvane;

/// <summary>
/// Lets the player touch only what the lesson asks for, and nothing at all between
/// two steps. The HUD stays as it was, and what is touched does what it always does.
/// </summary>
public class ForcedQuestFlowState : WQGameState
{
    /// <summary>The button that leaves the little farm. It always works, as the player can learn the rest another time.</summary>
    private const string WayOut = "Home";

    /// <summary>Run once when the step is done.</summary>
    public static Action? callback;

    private static readonly PerRun<TargetElementType> Target = new(static () => TargetElementType.None);

    public static ForcedQuestFlowState? Instance { get; private set; }

    public static TargetElementType elemType
    {
        get => Target.Value;
        private set => Target.Value = value;
    }

    /// <summary>The name of what may be touched.</summary>
    public static string? validElement { get; private set; }

    /// <summary>"tap", "drag", "pinch" or "hold"; anything else takes every gesture.</summary>
    public static string? validGesture { get; private set; }

    public static int gestureDuration { get; private set; }

    public override bool HoldsHud => true;

    private bool IsCurrent => WQGameStateManager.Instance.Alive()?.CurrentState == this;

    public override void Attached() => Instance = Instance.Alive() ?? this;

    public override void Start() => Pointer.Tapped += OnTapped;

    public override void OnDestroy()
    {
        Pointer.Tapped -= OnTapped;
        // When the game starts over, the manager of the states may be destroyed first, and then nobody leaves this one.
        if (Instance == this)
            (Pointer.Allows, callback) = (null, null);
    }

    /// <summary>Puts this state on top of whatever the player is doing.</summary>
    public static void activateState()
    {
        if (Instance == null || WQGameStateManager.Instance is not { } states || states.CurrentState == Instance)
            return;
        if (states.IsStateInStack(Instance))
            states.RemoveStateFromStack(Instance);
        states.PushGameState(Instance);
    }

    public static void Leave()
    {
        if (Instance != null && WQGameStateManager.Instance is { } states && states.IsStateInStack(Instance))
            states.RemoveStateFromStack(Instance);
    }

    public static void forcePhase(string? gesture, string? elementName, int duration)
    {
        (validGesture, validElement, gestureDuration) = (gesture, elementName, duration);
        elemType = elementName?.ToLowerInvariant() switch
        {
            "none" => TargetElementType.None,
            null or "" or "any" => TargetElementType.Any,
            _ when LessonTarget.Find(elementName) is { } found && !WQTouchManager.IsOnInterface(found) => TargetElementType.GameObj,
            _ => TargetElementType.HUDElem,
        };
    }

    /// <summary>Lets the player close whatever window is open, unless a step still waits for something else.</summary>
    public static void AllowWindows() => elemType = callback == null ? TargetElementType.DialogButton : elemType;

    /// <summary>Called when the player has done what the lesson asked for. Nothing can be touched until it asks for something else.</summary>
    public static void ActionSatisfied()
    {
        if (FTUEManager.IsFTUEActive())
            elemType = TargetElementType.None;
        var next = callback;
        callback = null;
        next?.Invoke();
    }

    public static bool gestureMatch(WQGestureEvent? gesture) => gesture != null && (validGesture ?? "") switch
    {
        var wanted when wanted.Contains("tap") => gesture is WQTapEvent,
        var wanted when wanted.Contains("drag") => gesture is WQDragEvent,
        var wanted when wanted.Contains("pinch") => gesture is WQPinchEvent,
        var wanted when wanted.Contains("hold") => gesture is WQHoldEvent or WQFingerHoverEvent,
        _ => true,
    };

    public override void OnEnterState()
    {
        base.OnEnterState();
        // The player couldn't close the menu any more, and the lesson would wait for that.
        MarketShelf.CloseMenu();
        Pointer.Allows = MayTouch;
    }

    public override void OnExitState() => Pointer.Allows = null;

    /// <summary>Leaves this state if a lesson went wrong, so that nobody stays locked in.</summary>
    public override void Update()
    {
        if (IsCurrent && callback == null && !FTUEManager.IsFTUEActive())
            Leave();
    }

    public override bool HandleGesture(WQGestureEvent gesture)
    {
        if (elemType == TargetElementType.Any && gestureMatch(gesture))
            ActionSatisfied();
        else if (elemType == TargetElementType.GameObj && gestureMatch(gesture)
            && LessonTarget.Find(validElement ?? "") is { } target && EntityTouchController.Instance is { } touch && touch.GestureHitsObject(gesture, target))
        {
            touch.HandleGestureOnObject(gesture, target);
            ActionSatisfied();
        }
        return true;
    }

    /// <summary>Whether a touch may reach this. Anything else is treated as if it weren't there, so that it can't cover what the lesson means.</summary>
    private static bool MayTouch(SceneObject touched)
    {
        // In the game's menu the player is free, and the lesson waits.
        if (Lessons.AreHidden || touched.Get<UnfoldsGroup>() is { group: HudGroup.Menu })
            return true;
        if (!WQTouchManager.IsOnInterface(touched) || touched.GetInParents<WQDialog>() is { } window && IsInTheWay(window))
            return true;
        return elemType == TargetElementType.HUDElem && (IsOrIsIn(touched, validElement!) || Unfolds(touched, validElement!))
            || touched.Name == WayOut
            || IsOrIsIn(touched, "DebugPanelButton");
    }

    /// <summary>
    /// Whether a window has to be closed first: a message that came meanwhile, such as that of a full disk, or one in front of the wanted thing.
    /// </summary>
    private static bool IsInTheWay(WQDialog window) => window.Get<WQGenericMultifunctionDialog>() != null
        || elemType == TargetElementType.DialogButton && !window.IgnoreOpen
        || elemType is TargetElementType.HUDElem or TargetElementType.GameObj && BouncyArrow.Target is { } target && BouncyArrow.IsBehindWindow(target);

    /// <summary>Whether this is the button of the HUD that unfolds the wanted thing.</summary>
    private static bool Unfolds(SceneObject touched, string name) =>
        touched.Get<UnfoldsGroup>() != null && LessonTarget.Find(name) is { } wanted && Fold.WayTo(wanted) == touched;

    private static bool IsOrIsIn(SceneObject touched, string name)
    {
        for (var o = touched; o != null; o = o.Parent)
            if (o.Name == name)
                return true;
        return false;
    }

    private void OnTapped(SceneObject tapped)
    {
        if (IsCurrent && elemType == TargetElementType.HUDElem && IsOrIsIn(tapped, validElement!))
            ActionSatisfied();
    }
}
