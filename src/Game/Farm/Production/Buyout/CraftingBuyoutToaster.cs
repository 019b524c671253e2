namespace Shopvane;

/// <summary>A <see cref="BuyoutToaster"/> for a recipe, with up to three things that go into it.</summary>
public class CraftingBuyoutToaster : BuyoutToaster
{
    [Authored]
    private BuyoutCost[] _itemsTrans = [];

    /// <param name="item">The item that is to be made.</param>
    /// <param name="needs">What goes into the item; null for what a single piece needs.</param>
    public void SetUp(ProtoInventoryItem item, KeyValuePair<string, int>[]? needs = null) => BuyoutCost.Lay(_itemsTrans, needs ?? item.purchaseCosts);
}
