namespace Shopvane;

/// <summary>A mark on the stars' button while one of them could be met who is still a stranger.</summary>
public class StarNpcUnlockEnabledTip : Component
{
    public SceneObject? _alertBadge;

    public override void Awake()
    {
        MarketNotifications.MarketPriseLevel += OnPraiseLevel;
        MarketStarNpcManager.OnNpcUnlockedEvent += Show;
        Show();
    }

    public override void OnDestroy()
    {
        MarketNotifications.MarketPriseLevel -= OnPraiseLevel;
        MarketStarNpcManager.OnNpcUnlockedEvent -= Show;
    }

    private void OnPraiseLevel(int level) => Show();

    private void Show() => _alertBadge.Show(MarketConfManager.instance!.marketStarNpcs.Values.Any(static star =>
        star.isUnlockConditionAchieved && !MarketStarNpcManager.isNpcUnlocked(star.id)));
}
