namespace Shopvane;

/// <summary>The price of more places for cars.</summary>
public class CarportExpand
{
    public int curCapacity;
    public Currency.Item cost;

    public static CarportExpand Load(XMLNode node) => new()
    {
        curCapacity = node.Int("curCapacity"),
        cost = node.Read("cost", Currency.Item.LoadFirst),
    };
}
