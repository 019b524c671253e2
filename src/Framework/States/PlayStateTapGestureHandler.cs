namespace Shopvane;

/// <summary>Lets anybody watch what the player does on the farm; it takes nothing.</summary>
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
