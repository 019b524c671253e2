namespace Shopvane;

/// <summary>A praise level. Its praise comes on top of the level before.</summary>
public class MarketPriseLevelConf
{
    public int id;
    public int level;
    public int prise;
    public string? levelDesc;
    public string? icon;
    public int smallLevel;
}
