namespace Shopvane;

/// <summary>Shows the farm only while the player is there, at home or at a friend's. Other states may lie over play, as when a building is moved.</summary>
public class FarmView : Component
{
    public Camera? view;

    /// <summary>What only pleases the eye: mist, people and animals rest meanwhile.</summary>
    public SceneObject[] scenery = [];

    private bool? isSeen;

    public override void LateUpdate()
    {
        var isMarketOpen = MarketHudState.Instance != null && WQGameStateManager.Instance is { } states && states.IsStateInStack(MarketHudState.Instance);
        var now = WQGameManager.VisitMode || !isMarketOpen;
        if (now == isSeen)
            return;
        isSeen = now;
        if (view != null)
            view.Enabled = now;
        foreach (var part in scenery)
            part.Active = now;
    }
}
