namespace Shopvane;

/// <summary>A <see cref="BuyoutToaster"/> for a recipe, with up to three things that go into it.</summary>
public class CraftingBuyoutToaster : BuyoutToaster
{
    /// <summary>Leads to what is missing, if that lies ready in a workshop.</summary>
    public SceneObject fetch;

    [Authored]
    private BuyoutCost[] _itemsTrans = [];

    private string? ready;

    /// <param name="item">The item that is to be made.</param>
    /// <param name="needs">What goes into the item; null for what a single piece needs.</param>
    public void SetUp(ProtoInventoryItem item, KeyValuePair<string, int>[]? needs = null)
    {
        needs ??= item.purchaseCosts ?? [];
        BuyoutCost.Lay(_itemsTrans, needs);
        ready = InventoryHelper.GetRemainingItems(needs, InventoryHelper.Currency!).Keys.FirstOrDefault(static id => WorkshopCollect.WithReady(id) is not null);
        fetch.Active = ready is not null;
        if (ready is not null)
            BottomLine = VLoc.T2("Dialogs", "Crafting_Ready", "item", ItemManager.Instance?.GetItem(ready)?.GetItemTitle()) ?? "";
    }

    [Callable]
    public void OnFetchButtonClick() => OnTheFarm.Go(() => GameActionUtils.GotoCrafting(ready!));
}
