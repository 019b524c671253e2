namespace Shopvane;

/// <summary>The price on a building of the street that isn't open yet. On a friend's street it is hidden.</summary>
public class ClosedPrice : Component
{
    public Sprite icon;
    public Label amount;

    public override void Start()
    {
        if (MarketHud.isVisitMode || GetInParents<MarketBuilding>()?.Data.Now is not { Price: var price })
            Destroy(Owner);
        else
            PriceTag.Show(icon, amount, price.key, price.amount);
    }
}
