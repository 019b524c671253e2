namespace Shopvane;

/// <summary>What is missing of a price can be bought for gems.</summary>
public partial class MarketController
{
    private void PromptBuyAll()
    {
        var (id, purse) = (_pendingItemId!, InventoryHelper.Currency!);
        var missing = Costs.First(cost => purse.GetCount(cost.Key) < cost.Value).Key;
        if (missing == InventoryHelper.HardCurrency)
        {
            var price = Costs[missing];
            CancelPendingItem();
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("market", id, price, null, true, missing);
            return;
        }
        var currency = VLoc.TK("Item", missing + "_name", "", 3);
        var text = VLoc.T2("Dialogs", "BuyItems_Body", "itemName", ((ProtoData)_pendingItemData!).GetItemNameToken(1), "currency", currency);
        var gems = InventoryHelper.GetRemainingItemsCost(Costs, purse);
        if (WQGenericMultifunctionDialog.Open(
            VLoc.T2("Dialogs", "BuyItems_Title", "currency", currency), text, $"{VLoc.T("App", "BuyEm")} {gems:N0}", VLoc.T("App", "No") ?? "") is not { } dialog)
        {
            CancelPendingItem();
            return;
        }
        dialog.DismissOnAnyButton = true;
        dialog.SetButtonCallbacks([OnBuyAll, Decline]).HardwareBackButtonIndex = 1;

        void Decline()
        {
            RaiseMarketItemCrownBuyoutCancel(id);
            CancelPendingItem();
        }
    }

    private void OnBuyAll()
    {
        if (_pendingItemId is not { } id || InventoryHelper.Currency is not { } purse)
            return;
        var price = InventoryHelper.GetRemainingItemsCost(Costs, purse);
        if (price < 1 || purse.GetCount(InventoryHelper.HardCurrency) < price)
            Pay();
        else
            InventoryHelper.ConfirmCurrencyDeduction(InventoryHelper.HardCurrency, price, purse, Pay);

        void Pay()
        {
            if (_pendingItemId != id)
                return;
            var spent = 0;
            if (InventoryHelper.DeductRequirements(Costs, purse, ref spent, [], "MarketBuyThrough"))
            {
                RaiseMarketCrownBuyout(InventoryHelper.HardCurrency, spent, _pendingItemCategory, id, null);
                Complete(false);
                return;
            }
            CancelPendingItem();
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("market", id, price, null, true, InventoryHelper.HardCurrency);
        }
    }
}
