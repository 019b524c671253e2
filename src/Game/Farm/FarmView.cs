namespace Shopvane;

/// <summary>Shows the farm only while the player is there, or on a friend's.</summary>
public class FarmView : Component
{
    public Camera? view;

    public override void Awake() => WQEngineNotifications.PlayState += Show;

    public override void OnDestroy() => WQEngineNotifications.PlayState -= Show;

    private void Show(bool isOnFarm)
    {
        if (view != null)
            view.Enabled = isOnFarm || WQGameManager.VisitMode;
    }
}
