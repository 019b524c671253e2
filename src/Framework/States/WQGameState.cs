namespace Shopvane;

/// <summary>One mode of the game: its HUD, and the listeners that get the gestures over the world while it is on top.</summary>
public class WQGameState : Component, IGestureListener
{
    /// <summary>Template of the HUD that is shown while this state is on top.</summary>
    public SceneObject? HudPrefab;

    /// <summary>Whether it is kept when it is popped, so that it can be pushed again.</summary>
    public bool isPersistent;

    public bool guiTouchSwallow = true;

    protected readonly List<IGestureListener> _orderedListeners = [];
    private bool _isSetup;

    /// <summary>Whether the HUD has to stay as it is, whatever else happens.</summary>
    public virtual bool HoldsHud => false;

    /// <summary>Offers the gesture to each listener until one takes it.</summary>
    public virtual bool HandleGesture(WQGestureEvent gesture)
    {
        // A copy, because a listener may add or remove others.
        foreach (var listener in _orderedListeners.ToArray())
            if (listener.Alive() is { } present && present.HandleGesture(gesture))
                return true;
        return false;
    }

    public virtual SceneObject? GetHUDPrefab() => HudPrefab;

    /// <summary>Called on every push, and when the state above is gone.</summary>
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

    /// <summary>Called once, on the first entry. Derived states add their listeners here.</summary>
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
