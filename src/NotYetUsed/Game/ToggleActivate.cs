namespace Shopvane;

/// <summary>Shows its object from a certain praise level of the market on.</summary>
public class ToggleActivate : Component
{
    public ToogleResourceType ToogleType;
    public int amount;

    public enum ToogleResourceType
    {
        PriseLevel,

        /// <summary>Not supported: leaves the object as it is.</summary>
        MarketLevel,
    }

    public override void Start()
    {
        MarketNotifications.MarketPraise += PriseChange;
        PriseChange(SuperMarketMgr.Instance.mPrise);
    }

    public override void OnDestroy() => MarketNotifications.MarketPraise -= PriseChange;

    public void PriseChange(int value)
    {
        if (ToogleType == ToogleResourceType.PriseLevel && MarketConfManager.instance is { } tables)
            Owner.Active = tables.GetPriseLevel(value) >= amount;
    }
}
