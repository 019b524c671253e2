namespace Shopvane;

/// <summary>What one of an item takes: time, and ingredients with what the player has of them.</summary>
public class CraftingItemDetail : Component
{
    /// <summary>From the good that is held.</summary>
    public Vector2 _offsetToAnchor;

    public Label? _lblTime, _lblItemName;

    /// <summary>Left, middle and right.</summary>
    public BuyoutCost[] _itemsTrans = [];

    public void Setup(ProtoInventoryItem item)
    {
        _lblItemName.Write(item.GetItemTitle());
        _lblTime.Write(WQTime.SecondsAsFormattedString((int)MathF.Round(item.timeMinutes() * 60f)));
        BuyoutCost.Lay(_itemsTrans, item.purchaseCosts);
    }
}
