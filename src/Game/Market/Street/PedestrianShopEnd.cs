namespace Shopvane;

/// <summary>Out of the shop and on to where the way led.</summary>
public class PedestrianShopEnd : PedestrianWander
{
    public override BuyState state => BuyState.BuyerShopEnd;

    protected override bool LooksAround => false;
}
