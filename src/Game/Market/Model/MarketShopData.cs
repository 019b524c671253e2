/*
 * Keeps a shop's level and output times, and exposes them through the members that all street
 * buildings share. Unlike a house, a shop needs two keys, its category and its level, to find its
 * configuration. MarketConfManager must exist before that or the progress is read.
 */
namespace Shopvane;

/// <summary>The saved state of a shop of the street. Level 0 means that it isn't built, and state 1 that it produces.</summary>
public class MarketShopData : MarketBuildingData
{
    public int category;
    public int curLevel;
    public long outputEndTime;
    public long outputStartTime;

    public MarketShopData() { }

    public MarketShopData(int id, int category)
    {
        this.id = id;
        this.category = category;
    }

    private static MarketConfManager Tables => MarketConfManager.instance!;

    public MarketShopConf? CurShopConf => Tables.GetMarketShopConf((ShopCategory)category, curLevel);

    /// <summary>The next level, or the top one.</summary>
    public MarketShopConf? NextShopConf =>
        Tables.GetMarketShopConf((ShopCategory)category, Math.Min(curLevel + 1, Tables.GetMarketShopMaxlevel((ShopCategory)category)));

    public override int Level
    {
        get => curLevel;
        set => curLevel = value;
    }

    public override long EarningSince
    {
        get => outputStartTime;
        set => outputStartTime = value;
    }

    public override MarketBuildingConf? Now => CurShopConf;

    public override MarketBuildingConf? Next => NextShopConf;

    /// <summary>
    /// Counts the current star's levels up to this one and divides by their number, so the star's
    /// last level gives 1. Without a configuration it is 0.
    /// </summary>
    public override float Progress => SuperMarketMgr.GetShopUpGradeProgress(this);

    /// <summary>
    /// The id and category stay: they say which shop this is, and without the category no
    /// configuration could be found.
    /// </summary>
    public void Reset()
    {
        curLevel = state = 0;
        outputEndTime = outputStartTime = 0;
    }

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id);
        category = fields.Value("category", category);
        curLevel = fields.Value("curLevel", curLevel);
        outputEndTime = fields.Value("outputEndTime", outputEndTime);
        outputStartTime = fields.Value("outputStartTime", outputStartTime);
        state = fields.Value("state", state);
    }
}
