namespace Shopvane;

/// <summary>All stars: whom the player knows, whom to invite, and what each visit brings.</summary>
public class MarketStarNpcPanel : Component
{
    /// <summary>Holds the cards; its first child is their template.</summary>
    public Grid cells;

    public static MarketStarNpcPanel? instance { get; private set; }

    public override void Start()
    {
        instance = this;
        var template = cells.Owner.Children[0];
        template.Active = false;
        foreach (var star in MarketConfManager.instance!.marketStarNpcs.Values)
        {
            var cell = Instantiate(template, cells.Owner);
            cell.Active = true;
            cell.Get<MarketStarNpcPanelCell>()!.SetUp(star);
        }
        cells.Reposition();
    }

    [Callable]
    public void OnClose() => WQUIManager.Instance?.CloseDialog(Owner);
}
