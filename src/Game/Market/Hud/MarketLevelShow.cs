namespace Shopvane;

/// <summary>Shows the level of the market that it belongs to.</summary>
public class MarketLevelShow : Component
{
    public Label? market_LevelLable;

    public override void Start()
    {
        OnLevelUp(MarketHud.isVisitMode ? SuperMarketMgr.Instance.someoneMarketLevel : SuperMarketMgr.Instance.mMarketLevel);
        if (!MarketHud.isVisitMode)
            MarketNotifications.MarketLevelUp += OnLevelUp;
    }

    public override void OnDestroy() => MarketNotifications.MarketLevelUp -= OnLevelUp;

    private void OnLevelUp(MarketLevel level) => market_LevelLable.Write($"{(int)level}");
}
