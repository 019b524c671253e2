namespace Shopvane;

/// <summary>A part of the HUD that makes room while the farm's build store is open.</summary>
public class TweenedHudElementOnMarketToggle : Component
{
    /// <summary>Where this part rests.</summary>
    public SceneObject defaultPosition;

    /// <summary>Where this part waits while the store is open.</summary>
    public SceneObject deployPosition;

    public float deployDuration = 0.5f;
    public float retractDuration = 0.5f;
    public Ease deployEase = Ease.OutBack;
    public Ease retractEase = Ease.OutBack;

    public override void Awake()
    {
        WQGameNotifications.MarketOpen += OnMarketOpen;
        WQGameNotifications.MarketClose += OnMarketClose;
    }

    public override void OnDestroy()
    {
        WQGameNotifications.MarketOpen -= OnMarketOpen;
        WQGameNotifications.MarketClose -= OnMarketClose;
    }

    private void OnMarketOpen(string category, int count) =>
        Tween.WorldPosition(Owner, deployPosition.Position, deployDuration).With(deployEase);

    private void OnMarketClose() => Tween.WorldPosition(Owner, defaultPosition.Position, retractDuration).With(retractEase);
}
