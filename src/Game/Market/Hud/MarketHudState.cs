namespace Shopvane;

/// <summary>The game's state while the player is in the market.</summary>
public class MarketHudState : WQGameState
{
    public static MarketHudState? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public override void OnEnterState()
    {
        base.OnEnterState();
        // Drags that begin on a shelf or a customer still move the view.
        if (WQTouchManager.Instance != null)
            WQTouchManager.Instance.guiTouchSwallow = false;
        Setup();
    }

    public override void Setup()
    {
        if (SuperMarket.Instance == null)
            return;
        // popups only watches; the market handles the gestures.
        if (WQSpecialEventManager.Instance is { } popups)
            AddListener(popups);
        RemoveListener(SuperMarket.Instance);
        AddListener(SuperMarket.Instance);
    }

    public new void AddListener(IGestureListener listener) => base.AddListener(listener);

    public new void RemoveListener(IGestureListener listener) => base.RemoveListener(listener);
}
