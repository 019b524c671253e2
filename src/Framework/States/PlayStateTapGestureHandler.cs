namespace Shopvane;

/// <summary>Lets anybody watch the player's gestures on the farm, without handling them.</summary>
public class PlayStateTapGestureHandler : IGestureListener
{
    private static PlayStateTapGestureHandler? _Instance;

    public event Action<WQGestureEvent>? hanlers;

    public static PlayStateTapGestureHandler Instance => _Instance ??= new PlayStateTapGestureHandler();

    public bool HandleGesture(WQGestureEvent gesture)
    {
        hanlers?.Invoke(gesture);
        return false;
    }
}
