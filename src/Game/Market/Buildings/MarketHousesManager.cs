namespace Shopvane;

/// <summary>The houses around a market, whose residents come to buy.</summary>
public class MarketHousesManager : Component
{
    public MarketHouseControl[] MarketHouses = [];

    public static MarketHousesManager? Instance { get; private set; }

    /// <summary>How many people live in the built houses.</summary>
    public int GetPopulations()
    {
        var people = 0;
        foreach (var house in MarketHouses)
            if (house.HouseData is { level: > 0 } data)
                people += data.CurHouseConf?.population ?? 0;
        return people;
    }

    public override void Attached()
    {
        if (!MarketHud.isVisitMode)
            Instance = this;
    }
}
