/*
 * Keeps a house's level and production times, and exposes them through the members that all street
 * buildings share. The level is the key to the house tables, so MarketConfManager must exist
 * before the configuration or progress is read.
 */
namespace Shopvane;

/// <summary>The saved state of a residential house near the market. Level 0 means that it isn't built.</summary>
public class MarketHouseData : MarketBuildingData
{
    public int level;
    public long produceStartTime;
    public long produceEndTime;

    public MarketHouseData() { }

    public MarketHouseData(int id) => this.id = id;

    private static MarketConfManager Tables => MarketConfManager.instance!;

    public MarketHouseConf? CurHouseConf => Tables.GetMarketHouseConf(level);

    /// <summary>The next level, or the top one.</summary>
    public MarketHouseConf? NextHouseConf => Tables.GetMarketHouseConf(Math.Min(level + 1, Tables.GetMarketHouseMaxlevel()));

    public override int Level
    {
        get => level;
        set => level = value;
    }

    public override long EarningSince
    {
        get => produceStartTime;
        set => produceStartTime = value;
    }

    public override MarketBuildingConf? Now => CurHouseConf;

    public override MarketBuildingConf? Next => NextHouseConf;

    /// <summary>
    /// The share of the current star's levels that are reached: at level 5 of levels 4, 5 and 6 it
    /// is 2/3. Without a configuration it is 0.
    /// </summary>
    public override float Progress => SuperMarketMgr.GetHouseUpGradeProgress(this);

    /// <summary>
    /// The id stays, because AddHouseData finds the record by it.
    /// </summary>
    public void Reset()
    {
        level = state = 0;
        produceStartTime = produceEndTime = 0;
    }

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id);
        level = fields.Value("level", level);
        produceStartTime = fields.Value("produceStartTime", produceStartTime);
        produceEndTime = fields.Value("produceEndTime", produceEndTime);
        state = fields.Value("state", state);
    }
}
