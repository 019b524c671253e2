namespace Shopvane;

/// <summary>The price of one more place in the garage.</summary>
public class CarportExpand
{
    public int curCapacity;
    public Currency.Item cost;
}
