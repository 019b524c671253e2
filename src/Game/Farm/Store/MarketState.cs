namespace Shopvane;

/// <summary>The state in which the build store is open. A tap on the farm closes the store.</summary>
public class MarketState : WQGameState
{
    private WQHud? _hud;

    public static MarketState? Instance { get; private set; }

    /// <summary>The store that asked for this state.</summary>
    [Runtime] public Market? targetMarket { get; set; }

    public override void Awake()
    {
        if (GetType() == typeof(MarketState))
            Instance = this;
    }

    public override void OnEnterState()
    {
        base.OnEnterState();
        _hud = WQUIManager.Instance?.CurrentHud;
        SwitchHud(false);
        EnableDisplay(InventoryHelper.SoftCurrency);
        EnableDisplay(InventoryHelper.HardCurrency);
        if (targetMarket != null)
            AddListener(targetMarket);
        AddListener(WQRtsCameraController.Instance);
        HUDTween.RaiseTween(HUDTweenType.disperse);
    }

    public override void OnExitState()
    {
        SwitchHud(true);
        _orderedListeners.Clear();
    }

    /// <summary>Lets a counter of the HUD be tapped, so that players who run out of coins here can get more.</summary>
    public static void EnableDisplay(string resourceName)
    {
        if (WQUIManager.Instance?.CurrentHud.Alive()?.GetHudDisplayForResourceName(resourceName) is { } display)
            Switch(display.Owner, true);
    }

    /// <summary>Switches the HUD from which the store was opened. Another one may have come to the front meanwhile.</summary>
    private void SwitchHud(bool isOn)
    {
        if (_hud != null)
            Switch(_hud.Owner, isOn);
    }

    private static void Switch(SceneObject part, bool isOn)
    {
        foreach (var collider in part.GetAllInChildren<Collider>(includeInactive: true))
            collider.Enabled = isOn;
    }
}
