namespace Shopvane;

/// <summary>Sales and purchases for <see cref="InventoryHelper"/> that need more of the game than the purse.</summary>
public static class InventorySales
{
    extension(InventoryHelper)
    {
        /// <summary>Sells as many of the items as there are, and returns the price. The batch contains the coins, for the caller to hand out.</summary>
        public static int SellItems(IEnumerable<KeyValuePair<string, int>>? itemsToSell, WQInventory fromInventory, out DooberBatch doobers)
        {
            var (sold, price) = (new Dictionary<string, int>(), 0);
            foreach (var (item, wanted) in itemsToSell ?? [])
            {
                // Items that are in no catalogue have no price.
                if (ItemManager.Instance?.GetItem(item) is not { } record || Math.Min(wanted, fromInventory.GetCount(item)) is not (> 0 and var count))
                    continue;
                sold.Add(item, count);
                price += count * record.sellPrice;
            }
            doobers = new DooberBatch { Doobers = { [InventoryHelper.SoftCurrency] = price } };
            fromInventory.DeductInventory(sold, "InventorySell");
            return price;
        }

        /// <summary>Asks before a large sum is spent, and then goes on. Some players are asked about smaller sums too.</summary>
        public static void ConfirmCurrencyDeduction(string id, int amount, WQInventory inventory, Action confirmCallback, bool forceConfirmation = false)
        {
            var isAsked = (forceConfirmation || inventory.NeedConfirm(id, amount))
                && ExperimentManager.GetExperimentVariant("shopm_key_spend_confirmation") == 2;
            if (!isAsked)
                LargeSum.Ask(id, amount, confirmCallback);
            else
                ToasterHelper.ShowBuyoutToaster(
                    VLoc.T("Dialogs", "Crafting_ToasterTop") ?? "", VLoc.T("Dialogs", "Crafting_ToasterBottom") ?? "",
                    () => amount, confirmCallback, extraLowVersion: true);
        }
    }
}
