namespace Shopvane;

public partial class MerchantOfferCell
{
    private static bool CanBuyGoods => WQLevelManager.CurLevel >= (int)WQProtoDatabase.GetSetting("MerchantBuythroughMinLevel");

    /// <summary>Finds the price of the missing goods.</summary>
    /// <param name="shouldShowToaster">Offers them to the player as well.</param>
    /// <param name="percentFullCost">A part of the full price, from 0 to 1.</param>
    public virtual void SetUpBuyThrough(bool shouldShowToaster, float percentFullCost)
    {
        if (FTUELocked || !CanBuyGoods || InventoryHelper.Currency is not { } purse)
            return;
        var needs = lines.Select(static line => new KeyValuePair<string, int>(line.itemId, line.amount));
        buyThroughCost = Math.Max(1, (int)MathF.Round(InventoryHelper.GetRemainingItemsCost(needs, purse) * percentFullCost));
        MissingCost.Write(buyThroughCost.ToString());
        if (!shouldShowToaster)
            return;
        if (lines.Length == 1 && ItemManager.Instance?.GetItem(lines[0].itemId) is { } item
            && WQUIManager.Instance?.OpenDialog(ShowItemsDetailDialog)?.Get<ShowItemsDetailDialog>() is { } details)
            details.Setup(item.id, item.icon, item.GetItemTitle(), item.GetItemDescription(), true, buyThroughCost, BuyThroughCallback);
        else
            ToasterHelper.ShowBuyoutToaster(VLoc.T("Dialogs", "Merchant_BuyThrough_Top") ?? "", "", buyThroughCost, BuyThroughCallback, true);
    }

    /// <summary>Pays for the missing goods, and sells.</summary>
    public void BuyThroughCallback()
    {
        var price = buyThroughCost;
        Pay(price, "MerchantOfferBuyThrough", data?.itemId ?? "", () => IsOpen && price == buyThroughCost, purse =>
        {
            var bought = new System.Text.StringBuilder();
            foreach (var line in lines)
            {
                var have = purse.GetCount(line.itemId);
                bought.Append($"{line.itemId},{data!.amount - have}/{data.amount};");
                purse.Remove(line.itemId, Math.Min(have, line.amount), "MerchantOfferBuyThrough");
            }
            RaiseMerchantItemBuyout(data!, InventoryHelper.HardCurrency, price, MerchantId, bought.ToString());
            Sell(true);
        });
    }

    private void OnBuyThrough(WQButtonCallDelegate button) => SetUpBuyThrough(!OrderboardBonusRewardsDialog.isOpen, 1f);

    /// <summary>The wait ends as soon as it is paid, whatever becomes of the card.</summary>
    private void OnBuyThroughWait(WQButtonCallDelegate button) =>
        Pay(buyThroughWaitCost, "MerchantOfferWaitBuyThrough", "speedup_offer_timer", () => data is { state: "wait" }, _ =>
        {
            (data!.state, data.dismissTime) = ("", 0L);
            WQGameManager.RequestSaveUserBlob();
            if (BuyThroughButton.Get<Button>() is { } skip)
                skip.IsUsable = false;
            StartRoutine(Leave("MerchantWaitComplete"));
        });

    /// <summary>A question may come before the payment, and the world may change while it is open.</summary>
    private void Pay(int price, string reason, string occasion, Func<bool> isStillWanted, Action<WQInventory> then)
    {
        if (InventoryHelper.Currency is not { } purse || !isStillWanted())
            return;
        var gems = InventoryHelper.HardCurrency;
        if (purse.GetCount(gems) < price)
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("merchant", occasion, price, null, true, "key");
        else
            InventoryHelper.ConfirmCurrencyDeduction(gems, price, purse, () =>
            {
                if (this == null || !isStillWanted() || purse.GetCount(gems) < price)
                    return;
                purse.Remove(gems, price, reason);
                then(purse);
            });
    }
}
