namespace Shopvane;

/// <summary>The hold of the player's boat.</summary>
public class TradeSellDialog : Component
{
    private const float Near = 620f;

    public CloseUp closeUp;
    public TradeSellPanel cargo;

    /// <summary>For all locked places at once, a little cheaper.</summary>
    public SceneObject rentAll;

    public Label rentAllCost;

    /// <summary>The panel hides the lower part of the screen.</summary>
    private static readonly Vector3 belowMiddle = new(0f, 0f, -50f);

    private static SeafarerManager Sea => SeafarerManager.Instance!;

    private static List<SeafarerOffer> Locked => Sea.Mine.FindAll(static place => place.status == SeafarerOfferStatus.STATUS_DELETED);

    public void Setup()
    {
        if (SeafarerBoat.Instance is { } boat)
            closeUp.LookAt(boat.Owner.Position + belowMiddle, Near);
        cargo.Open(Sea, Show);
    }

    [Callable]
    public void OnRentAll() => Sea.Rent(Locked, () =>
    {
        if (this != null)
            cargo.populateSell();
    });

    [Callable]
    public void OnChart()
    {
        WQUIManager.Instance?.CloseDialog(Owner);
        WQUIManager.Instance?.OpenCustomDialog<SeaChartDialog>()?.Open(TradingTab.Global);
    }

    private void Show()
    {
        var places = Locked.Count;
        rentAll.Active = places > 1;
        rentAllCost.Text = $"{TradeMarket.RentCost(places)}";
    }
}
