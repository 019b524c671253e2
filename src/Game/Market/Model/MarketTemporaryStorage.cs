/*
 * Collects praise, energy and coins in three running totals that are saved with the game.
 */
namespace Shopvane;

/// <summary>What the market earned while the player was away from it.</summary>
public class MarketTemporaryStorage : SavedRecord
{
    public int leave_market_prise;
    public int leave_market_energy;
    public int leave_market_coin;

    /// <summary>
    /// Adds to what is already waiting, so several earnings pile up; nothing here sets the totals
    /// back to zero.
    /// </summary>
    public void Add(int addprise, int addenergy, int addcoin)
    {
        leave_market_prise += addprise;
        leave_market_energy += addenergy;
        leave_market_coin += addcoin;
    }

    protected override void Exchange(SavedFields fields)
    {
        leave_market_prise = fields.Value("leave_market_prise", leave_market_prise);
        leave_market_energy = fields.Value("leave_market_energy", leave_market_energy);
        leave_market_coin = fields.Value("leave_market_coin", leave_market_coin);
    }
}
