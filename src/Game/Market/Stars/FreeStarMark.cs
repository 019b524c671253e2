namespace Shopvane;

/// <summary>A mark on the stars' button while one of them would come for nothing.</summary>
public class FreeStarMark : Component
{
    public SceneObject mark;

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

    private void Show() => mark.Active = MarketConfManager.instance!.marketStarNpcs.Values.Any(static star =>
        star.free && star.isUnlockConditionAchieved && MarketStarNpcManager.Instance?.isNpcUnlocked(star.id) == false);
}
