namespace Shopvane;

/// <summary>Shows the farm only while the player is there, or on a friend's.</summary>
public class FarmView : Component
{
    public Camera? view;

    public override void Awake() => WQEngineNotifications.PlayState += Show;

    public override void OnDestroy() => WQEngineNotifications.PlayState -= Show;

    /// <summary>Another state may lie over play on the farm, as when a building is moved.</summary>
    private void Show(bool isOnFarm)
    {
        if (view != null)
            view.Enabled = isOnFarm || WQGameManager.VisitMode || PlayState.Instance != null && WQGameStateManager.Instance is { } states && states.IsStateInStack(PlayState.Instance);
    }
}
