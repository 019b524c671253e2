namespace Shopvane;

/// <summary>Shows its object once the market has reached this praise level.</summary>
public class ShowByPriseLevel : Component
{
    public int showLevel;

    public override void Awake()
    {
        MarketNotifications.MarketPraise += PriseChange;
        PriseChange(SuperMarketMgr.Instance.mPrise);
    }

    public override void OnDestroy() => MarketNotifications.MarketPraise -= PriseChange;

    private void PriseChange(int value) => Owner.ShowInGrid(MarketConfManager.instance!.GetPriseLevel(value) >= showLevel);
}
