namespace Shopvane;

/// <summary>Lists the shops and houses of the street, each on a card that shows what the next level brings.</summary>
public class MarketJzUpGradePanel : Component
{
    /// <summary>Holds the cards; its first child is their template.</summary>
    public Grid Grid;

    public DraggablePanel list;
    public SceneObject ShopTab, HouseTab;

    private MarketJzCategory JzCategory;
    private MarketBuilding? sought;

    /// <summary>Must be called right after the panel was opened, before its Start.</summary>
    /// <param name="building">The list scrolls to this building.</param>
    public void SetUp(MarketJzCategory category, MarketBuilding? building = null) => (JzCategory, sought) = (category, building);

    public MarketJzUpGradeItem? CardOf(MarketBuilding building) => Grid.Owner.GetAllInChildren<MarketJzUpGradeItem>().Find(card => card.Building == building);

    public override void Start() => (JzCategory == MarketJzCategory.House ? HouseTab : ShopTab).SendMessage("OnClick");

    [Callable]
    public void OnShopTabSelected() => Show(MarketShopsManager.Instance?.MarketShops ?? []);

    [Callable]
    public void OnHouseTabSelected() => Show(MarketHousesManager.Instance?.MarketHouses ?? []);

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    private void Show(IEnumerable<MarketBuilding> buildings)
    {
        var sorted = buildings.OrderBy(static b => b.Data.Level == 0).ThenBy(static b => b.Data.Now!.Price.amount);
        Grid.Fill<MarketJzUpGradeItem, MarketBuilding>(sorted, (card, building) => card.SetUp(building, this));
        list.ResetPosition();
        if (sought != null && CardOf(sought) is { } card)
            list.SpringToMiddle(list.Owner.ToLocal(card.Owner.Position));
    }
}
