namespace Shopvane;

/// <summary>Offers the player's gestures over the world to one listener: the game state on top.</summary>
public class WQTouchManager : Component
{
    /// <summary>While false, no gesture is offered.</summary>
    public bool ProcessInput = true;

    /// <summary>What lies on a widget is not offered.</summary>
    public bool guiTouchSwallow = true;

    public static WQTouchManager? Instance { get; private set; }

    /// <summary>From finger down to finger up, and while a gesture is handled.</summary>
    public static bool isProcessEvent { get; protected set; }

    [Runtime] public IGestureListener? CurrentListener { get; set; }

    public override void Attached()
    {
        if (GetType() == typeof(WQTouchManager))
            Instance = this;
    }

    public override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }
}
