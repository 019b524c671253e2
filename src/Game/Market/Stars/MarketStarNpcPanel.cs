namespace Shopvane;

/// <summary>The window of all stars: whom the player knows, whom to invite, and what each visit brings.</summary>
public class MarketStarNpcPanel : Component
{
    /// <summary>Holds the cards; its first child is their template.</summary>
    public Grid cells;

    public static MarketStarNpcPanel? instance { get; private set; }

    public override void Start()
    {
        instance = this;
        cells.Fill<MarketStarNpcPanelCell, MarketStarNpcConf>(MarketConfManager.instance!.marketStarNpcs.Values, static (cell, star) => cell.SetUp(star));
    }
}
