namespace Shopvane;

/// <summary>The shops of a market's street.</summary>
public class MarketShopsManager : Component
{
    public MarketShopControl[] MarketShops = [];

    public static MarketShopsManager? Instance { get; private set; }

    public override void Attached()
    {
        if (!MarketHud.isVisitMode)
            Instance = this;
    }
}
