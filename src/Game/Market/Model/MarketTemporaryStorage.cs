namespace Shopvane;

/// <summary>What the market earned while the player was away from it.</summary>
public class MarketTemporaryStorage
{
    public int leave_market_prise;
    public int leave_market_energy;
    public int leave_market_coin;

    public void Add(int addprise, int addenergy, int addcoin)
    {
        leave_market_prise += addprise;
        leave_market_energy += addenergy;
        leave_market_coin += addcoin;
    }

    public BlobSaveDictionary Save() => new()
    {
        { "leave_market_prise", leave_market_prise },
        { "leave_market_energy", leave_market_energy },
        { "leave_market_coin", leave_market_coin },
    };

    public static MarketTemporaryStorage Load(OrderedMap saved) => new()
    {
        leave_market_prise = SavedValue.Read(saved, "leave_market_prise", 0),
        leave_market_energy = SavedValue.Read(saved, "leave_market_energy", 0),
        leave_market_coin = SavedValue.Read(saved, "leave_market_coin", 0),
    };
}
