namespace Shopvane;

/// <summary>Offers the player's gestures over the world to one listener: the game state on top.</summary>
public class WQTouchManager : Component
{
    private static readonly PerRun<bool> DragsAllowed = new(() => true);

    private SceneObject? hovered;

    /// <summary>While false, no gesture is offered.</summary>
    public bool ProcessInput = true;

    /// <summary>Whether gestures on the interface are kept from the listener.</summary>
    public bool guiTouchSwallow = true;

    /// <summary>Raised for every gesture, even one that the listener wasn't offered.</summary>
    public static event Action<WQGestureEvent>? Gesture;

    public static WQTouchManager? Instance { get; private set; }

    /// <summary>True from finger down to finger up, and while a gesture is handled.</summary>
    public static bool isProcessEvent { get; protected set; }

    /// <summary>Whether somebody was speaking when the finger came down. The tap then only means that the player has read the words.</summary>
    public static bool IsForSpeaker { get; private set; }

    /// <summary>Tells whether somebody is speaking and waits for this touch.</summary>
    public static Func<WQGestureEvent, bool>? SpeakerTakes { private get; set; }

    public static bool canDrag
    {
        get => DragsAllowed.Value;
        set => DragsAllowed.Value = value;
    }

    [Runtime] public IGestureListener? CurrentListener { get; set; }

    public static Vector3 PointerPositionOnGround => GroundPositionFromScreen(Pointer.Position);

    public override void Attached()
    {
        if (GetType() == typeof(WQTouchManager))
            Instance = this;
    }

    public override void Start() => Gestures.Happened += Dispatch;

    public override void OnDestroy() => Gestures.Happened -= Dispatch;

    /// <summary>The point of the ground under a position on the screen; the origin when there is none.</summary>
    public static Vector3 GroundPositionFromScreen(Vector2 screenPosition) => GroundPositionFromScreenAndYOffGround(screenPosition, 0f);

    public static Vector3 GroundPositionFromScreenAndYOffGround(Vector2 screenPosition, float y)
    {
        if (Camera.Main is not { } camera)
            return Vector3.Zero;
        var ray = camera.ScreenToRay(screenPosition);
        var distance = (y - ray.Origin.Y) / ray.Direction.Y;
        return float.IsFinite(distance) && distance >= 0f ? ray.Origin + ray.Direction * distance : Vector3.Zero;
    }

    /// <summary>Whether a touched object belongs to the interface, and not to the world.</summary>
    public static bool IsOnInterface(SceneObject? touched) => touched != null && Camera.Showing(touched.Layer) is { bothSides: true };

    private void Dispatch(Gesture gesture)
    {
        WQGestureEvent? made = gesture.Kind switch
        {
            GestureKind.FingerDown => new WQFingerDownEvent(gesture),
            GestureKind.FingerUp => new WQFingerUpEvent(gesture),
            GestureKind.Tap => new WQTapEvent(gesture),
            GestureKind.LongPress => new WQHoldEvent(gesture),
            GestureKind.Hover => ProcessInput && !ReferenceEquals(gesture.Widget, hovered) ? new WQFingerHoverEvent(gesture) : null,
            GestureKind.DragBegin or GestureKind.Drag or GestureKind.DragEnd => canDrag ? new WQDragEvent(gesture) : null,
            _ => new WQPinchEvent(gesture),
        };
        if (made is null)
            return;
        if (gesture.Kind == GestureKind.FingerDown)
            IsForSpeaker = SpeakerTakes?.Invoke(made) == true;
        if (gesture.Kind == GestureKind.Hover)
            hovered = gesture.Widget;
        if (gesture.Kind != GestureKind.Hover)
            isProcessEvent = true;
        try
        {
            if (CurrentListener.Alive() is { } listener
                && ProcessInput
                && !(guiTouchSwallow && IsOnInterface(gesture.Widget))
                && !(IsForSpeaker && made is WQTapEvent))
                listener.HandleGesture(made);
            Gesture?.Invoke(made);
        }
        finally
        {
            if (gesture.Kind is not (GestureKind.FingerDown or GestureKind.Hover))
                isProcessEvent = false;
        }
    }
}
