namespace Shopvane;

/// <summary>A passer-by comes out of a shop and goes on to where their way led.</summary>
public class PedestrianShopEnd : PedestrianWander
{
    public override BuyState state => BuyState.BuyerShopEnd;

    protected override bool LooksAround => false;
}
