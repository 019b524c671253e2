namespace Shopvane;

/// <summary>One mode of the game: its HUD, and who gets the gestures over the world while it is on top.</summary>
public class WQGameState : Component, IGestureListener
{
    /// <summary>Shown while this state is on top.</summary>
    public SceneObject? HudPrefab;

    /// <summary>Kept for a later push when it is popped.</summary>
    public bool isPersistent;

    public bool guiTouchSwallow = true;

    /// <summary>The HUD stays as it was, whatever else happens meanwhile.</summary>
    public virtual bool HoldsHud => false;

    protected readonly List<IGestureListener> _orderedListeners = [];
    private bool _isSetup;

    /// <summary>Offers the gesture to each listener until one takes it.</summary>
    public virtual bool HandleGesture(WQGestureEvent gesture)
    {
        // One of them may add or remove listeners.
        foreach (var listener in _orderedListeners.ToArray())
            if (listener.Alive() is { } present && present.HandleGesture(gesture))
                return true;
        return false;
    }

    public virtual SceneObject? GetHUDPrefab() => HudPrefab;

    /// <summary>On every push, and when the state above is gone.</summary>
    public virtual void OnEnterState()
    {
        WQUIManager.Instance?.SwitchHUD(GetHUDPrefab());
        if (WQTouchManager.Instance != null)
            WQTouchManager.Instance.guiTouchSwallow = guiTouchSwallow;
        if (_isSetup)
            return;
        Setup();
        _isSetup = true;
    }

    public virtual void OnExitState() { }

    /// <summary>Once, on the first entry: here a state adds its listeners.</summary>
    public virtual void Setup() { }

    protected void AddListener(IGestureListener? listener)
    {
        if (listener.Alive() is not { } present)
            QxLog.Error($"{GetType().Name} lacks one of its listeners");
        else if (!_orderedListeners.Contains(present))
            _orderedListeners.Add(present);
    }

    protected void RemoveListener(IGestureListener listener) => _orderedListeners.Remove(listener);
}
