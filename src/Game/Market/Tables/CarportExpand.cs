namespace Shopvane;

/// <summary>The price of more places for cars.</summary>
public class CarportExpand
{
    public int curCapacity;
    public Currency.Item cost;
}
