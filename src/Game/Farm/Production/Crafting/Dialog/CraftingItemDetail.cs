namespace Shopvane;

/// <summary>Shows what one piece of an item takes: time, and ingredients with how many the player has of them.</summary>
public class CraftingItemDetail : Component
{
    /// <summary>Where this stands, from the item that is held.</summary>
    public Vector2 _offsetToAnchor;

    public Label? _lblTime, _lblItemName;

    /// <summary>The ingredients at the left, in the middle and at the right.</summary>
    public BuyoutCost[] _itemsTrans = [];

    public void Setup(ProtoInventoryItem item)
    {
        _lblItemName.Write(item.GetItemTitle());
        _lblTime.Write(WQTime.SecondsAsFormattedString((int)MathF.Round(item.timeMinutes() * 60f)));
        BuyoutCost.Lay(_itemsTrans, item.purchaseCosts);
    }
}
