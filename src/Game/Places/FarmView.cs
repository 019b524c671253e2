namespace Shopvane;

/// <summary>Shows the farm only while the player is there, at home or at a friend's. Other states can lie over it, as when a building is moved.</summary>
public class FarmView : Component
{
    private const double ShortAbsence = 120.0;

    public Camera? view;

    /// <summary>What only pleases the eye, such as mist, people and animals. It rests while the farm is hidden.</summary>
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
            // A player who is back soon goes on in the same place; after that, the view starts from the middle again.
            if (!now)
                leftAt = Clock.RealTime;
            else if (Clock.RealTime - leftAt > ShortAbsence)
                view.Get<WQRtsCameraController>()?.ShowStart();
        }
        foreach (var part in scenery)
            part.Active = now;
    }
}
