namespace Shopvane;

/// <summary>The same for a recipe, with up to three things that go into it.</summary>
public class CraftingBuyoutToaster : BuyoutToaster
{
    // One thing stands in the middle, two stand at its sides.
    private static readonly int[][] SlotsByCount = [[], [1], [0, 2], [0, 1, 2]];

    [Authored]
    private BuyoutCost[] _itemsTrans = [];

    public void SetUp(ProtoInventoryItem item)
    {
        var costs = item.purchaseCosts ?? [];
        foreach (var row in _itemsTrans)
            row.Owner.Active = false;
        foreach (var (slot, cost) in SlotsByCount[Math.Min(costs.Length, SlotsByCount.Length - 1)].Zip(costs))
            _itemsTrans.ElementAtOrDefault(slot)?.Setup(cost.Key, cost.Value);
    }
}
