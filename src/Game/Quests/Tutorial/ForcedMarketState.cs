namespace Shopvane;

/// <summary>The build store while a lesson wants one thing bought: only its card reacts.</summary>
public class ForcedMarketState : MarketState
{
    private string? _validItem;
    private Action? _failCallback;

    public static new ForcedMarketState? Instance { get; private set; }

    /// <summary>Runs once, when the thing is taken out of the store or the store closes.</summary>
    public static Action? exitCallback { get; set; }

    public override void Attached() => Instance = this;

    public override void OnDestroy() => WQEngineNotifications.PlacementDone -= OnPlacementDone;

    /// <param name="failAction">Run once when the player gives the thing back.</param>
    public void setupState(string itemName, Action failAction) => (_validItem, _failCallback) = (itemName, failAction);

    /// <summary>If the thing can't be bought at all, the ordinary store opens instead.</summary>
    public override void OnEnterState()
    {
        base.OnEnterState();
        if (targetMarket == null)
            return;
        BouncyArrow.RemoveArrow();
        FTUENotifDialog.HideDialog();
        WQEngineNotifications.PlacementDone -= OnPlacementDone;
        WQEngineNotifications.PlacementDone += OnPlacementDone;
        if (targetMarket.forceItem(_validItem ?? ""))
        {
            foreach (var tab in targetMarket.getCategories())
                if (tab.Get<Collider>() is { } touch)
                    touch.Enabled = false;
            return;
        }
        if (MarketState.Instance is not { } store || WQGameStateManager.Instance is not { } states)
            return;
        store.targetMarket = targetMarket;
        states.PushGameState(store);
        Leave();
    }

    public override void OnExitState()
    {
        base.OnExitState();
        var next = exitCallback;
        exitCallback = null;
        next?.Invoke();
    }

    public void Leave()
    {
        WQEngineNotifications.PlacementDone -= OnPlacementDone;
        if (WQGameStateManager.Instance is { } states && states.IsStateInStack(this))
            states.RemoveStateFromStack(this);
    }

    private void OnPlacementDone(SceneObject item, bool result)
    {
        var fail = _failCallback;
        _failCallback = null;
        Leave();
        if (!result)
            fail?.Invoke();
    }
}
