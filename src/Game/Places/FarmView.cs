namespace Shopvane;

/// <summary>Shows the farm only while the player is there, at home or at a friend's. Other states may lie over play, as when a building is moved.</summary>
public class FarmView : Component
{
    private const double ShortAbsence = 120.0;

    public Camera? view;

    /// <summary>What only pleases the eye: mist, people and animals rest meanwhile.</summary>
    public SceneObject[] scenery = [];

    private bool? isSeen;
    private double leftAt;

    public override void LateUpdate()
    {
        var isMarketOpen = MarketHudState.Instance != null && WQGameStateManager.Instance is { } states && states.IsStateInStack(MarketHudState.Instance);
        var now = WQGameManager.VisitMode || !isMarketOpen;
        if (now == isSeen)
            return;
        isSeen = now;
        if (view != null)
        {
            view.Enabled = now;
            // Whoever is back soon goes on where he was; others find their way from the middle.
            if (!now)
                leftAt = Clock.RealTime;
            else if (Clock.RealTime - leftAt > ShortAbsence)
                view.Get<WQRtsCameraController>()?.ShowStart();
        }
        foreach (var part in scenery)
            part.Active = now;
    }
}
