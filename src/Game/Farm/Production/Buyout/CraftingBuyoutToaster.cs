namespace Shopvane;

/// <summary>The same for a recipe, with up to three things that go into it.</summary>
public class CraftingBuyoutToaster : BuyoutToaster
{
    [Authored]
    private BuyoutCost[] _itemsTrans = [];

    /// <param name="item">What shall be made.</param>
    /// <param name="needs">What goes into it; null for a single piece.</param>
    public void SetUp(ProtoInventoryItem item, KeyValuePair<string, int>[]? needs = null) => BuyoutCost.Lay(_itemsTrans, needs ?? item.purchaseCosts);
}
