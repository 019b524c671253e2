namespace Shopvane;

/// <summary>Shows the market's level.</summary>
public class MarketLevelShow : Component
{
    public Label? market_LevelLable;

    public override void Start()
    {
        MarketNotifications.MarketLevelUp += OnLevelUp;
        OnLevelUp(SuperMarketMgr.Instance.mMarketLevel);
    }

    public override void OnDestroy() => MarketNotifications.MarketLevelUp -= OnLevelUp;

    private void OnLevelUp(MarketLevel level) => market_LevelLable.Write(((int)level).ToString());
}
