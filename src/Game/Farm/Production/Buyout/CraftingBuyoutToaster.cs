namespace Shopvane;

/// <summary>The same for a recipe, with up to three things that go into it.</summary>
public class CraftingBuyoutToaster : BuyoutToaster
{
    [Authored]
    private BuyoutCost[] _itemsTrans = [];

    public void SetUp(ProtoInventoryItem item) => BuyoutCost.Lay(_itemsTrans, item.purchaseCosts);
}
