namespace Shopvane;

/// <summary>What is missing of a price can be bought for gems.</summary>
public partial class MarketController
{
    /// <summary>The pay point, and from where it is asked.</summary>
    private const int QuickBuild = 5, QuickBuildPosition = 41;

    private void PromptBuyAll()
    {
        var id = _pendingItemId;
        PromptBuyAll(_pendingItemData!, _pendingItemCategory, () => Complete(false), CancelPendingItem, () => _pendingItemId == id);
    }

    private static void PromptBuyAll(IProtoMarketItem item, string? category, Action deliver, Action? cancel = null, Func<bool>? isStillWanted = null)
    {
        var (record, purse, costs) = ((ProtoData)item, InventoryHelper.Currency!, (item.purchaseCosts ?? []).ToDictionary());
        var missing = costs.First(cost => purse.GetCount(cost.Key) < cost.Value).Key;
        if (missing == InventoryHelper.HardCurrency)
        {
            cancel?.Invoke();
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("market", record.id, costs[missing], null, true, missing);
            return;
        }
        var gap = costs[missing] - purse.GetCount(missing);
        var text = VLoc.T2(
            "Dialogs", "BuyItems_Body", "itemName", record.GetItemTitle(), "amount", LocaleFormatter.formatNumber(gap),
            "currency", VLoc.TK("Item", missing + "_name", "", gap));
        if (InventoryHelper.GetRemainingItems(costs, purse).Any(static need => ItemManager.Instance?.GetItem(need.Key) is not { hardCashPrice: > 0 } && need.Key != InventoryHelper.SoftCurrency))
        {
            // No gems can stand in for it, and nothing is given away.
            cancel?.Invoke();
            ToasterHelper.ShowInfoToaster(VLoc.T2("Dialogs", "BuyItems_Title", "currency", VLoc.TK("Item", missing + "_name", "", 3)) ?? "", 3f, customIcon: ItemManager.Instance?.GetItem(missing)?.icon ?? "");
            return;
        }
        var title = VLoc.T2("Dialogs", "BuyItems_Title", "currency", VLoc.TK("Item", missing + "_name", "", 3));
        if (InventoryHelper.GetRemainingItems(costs, purse) is { Count: > 1 } all)
        {
            // Only stamps of several kinds are asked for together.
            title = VLoc.T("Dialogs", "BuyStamps_Title");
            text = VLoc.T2("Dialogs", "BuyStamps_Body", "itemName", record.GetItemNameToken(1), "missing", Currency.Words([.. all]));
        }
        var gems = InventoryHelper.GetRemainingItemsCost(costs, purse);
        var picture = (item as IProtoItem)?.icon;
        if (missing == InventoryHelper.SoftCurrency)
            AskForCoins();
        else if (WQGenericMultifunctionDialog.Open(title, text, $"{VLoc.T("App", "BuyEm")} {gems:N0}", VLoc.T("App", "No") ?? "") is { } dialog)
        {
            dialog.ShowPicture(picture);
            dialog.DismissOnAnyButton = true;
            dialog.SetButtonCallbacks([OnBuyAll, Decline]).HardwareBackButtonIndex = 1;
        }
        else
            cancel?.Invoke();

        void AskForCoins()
        {
            if (BuyThroughDialog.Open(title ?? "", text ?? "", VLoc.T("Dialogs", "Coins_BuyWith") ?? "", LocaleFormatter.formatNumber(gems), OnBuyAll, Decline) is not { } dialog)
            {
                cancel?.Invoke();
                return;
            }
            dialog.ShowGap(costs[missing], purse.GetCount(missing), picture);
            // It may also be built for money; decorations are there to be saved for.
            if ((MarketCategory)item.marketCategory != MarketCategory.Decoration && !GameCenter.isClear && PaymentSDK.IsNetworkOpen())
                dialog.OfferForMoney(VLoc.T2("Dialogs", "BuyItems_QuickBuild", "price", PayConstant.PriceText(QuickBuild)) ?? "", OnQuickBuild);
        }

        void Decline()
        {
            RaiseMarketItemCrownBuyoutCancel(record.id);
            cancel?.Invoke();
        }

        // If it is no longer wanted once it has been paid, the next one costs nothing.
        void OnQuickBuild() => PaymentSDK.doCharge(QuickBuild, QuickBuildPosition, record.GetItemTitle(), () =>
        {
            if (isStillWanted?.Invoke() == false)
                InventoryHelper.GrantedMarketItems?.Add(record.id, 1, "QuickBuild");
            else
                deliver();
        }, Decline, (item as IProtoItem)?.icon);

        void OnBuyAll()
        {
            var price = InventoryHelper.GetRemainingItemsCost(costs, purse);
            if (price < 1 || purse.GetCount(InventoryHelper.HardCurrency) < price)
                Pay();
            else
                InventoryHelper.ConfirmCurrencyDeduction(InventoryHelper.HardCurrency, price, purse, Pay);

            void Pay()
            {
                if (isStillWanted?.Invoke() == false)
                    return;
                var spent = 0;
                if (InventoryHelper.DeductRequirements(costs, purse, ref spent, [], "MarketBuyThrough"))
                {
                    RaiseMarketCrownBuyout(InventoryHelper.HardCurrency, spent, category, record.id, null);
                    deliver();
                    return;
                }
                cancel?.Invoke();
                WQEngineNotifications.RaiseNeedMorePremiumCurrency("market", record.id, price, null, true, InventoryHelper.HardCurrency);
            }
        }
    }
}
