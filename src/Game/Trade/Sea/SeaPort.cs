namespace Shopvane;

/// <summary>An island of the sea chart, with a neighbour's harbour.</summary>
public class SeaPort : Component
{
    public Sprite pin, face;
    public Label nameLabel;

    /// <summary>Marks the island where the boat is.</summary>
    public SceneObject ring;

    private SeaChartDialog chart;
    private SellerOffers seller;

    public void Show(SeaChartDialog dialog, SellerOffers one)
    {
        (chart, seller, Owner.Active) = (dialog, one, true);
        pin.SpriteName = one.isFriend ? "pin-friend" : one.isMate ? "pin-alliance" : "pin-world";
        IconManager.PopulateFriendHead(one.Friend, face);
        nameLabel.Text = one.name;
        ring.Active = false;
    }

    [Callable]
    public void OnClick() => chart.SailTo(this, seller);
}
