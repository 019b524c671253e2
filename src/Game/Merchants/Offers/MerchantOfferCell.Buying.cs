using System.Globalization;

namespace Shopvane;

public partial class MerchantOfferCell
{
    private static bool CanBuyGoods => WQLevelManager.CurLevel >= (int)WQProtoDatabase.GetSetting("MerchantBuythroughMinLevel");

    /// <summary>Finds the price of the missing goods.</summary>
    /// <param name="shouldShowToaster">Whether to offer them to the player, too.</param>
    /// <param name="percentFullCost">A part of the full price, from 0 to 1.</param>
    public virtual void SetUpBuyThrough(bool shouldShowToaster, float percentFullCost)
    {
        if (FTUELocked || !CanBuyGoods || InventoryHelper.Currency is not { } purse)
            return;
        var needs = lines.Select(static line => new KeyValuePair<string, int>(line.itemId, line.amount));
        buyThroughCost = Math.Max(1, (int)MathF.Round(InventoryHelper.GetRemainingItemsCost(needs, purse) * percentFullCost));
        MissingCost.Write($"{buyThroughCost}");
        if (!shouldShowToaster)
            return;
        // The offer may run out before the player answers, and another may stand in its place.
        var offer = data;
        if (lines.Length == 1 && ItemManager.Instance?.GetItem(lines[0].itemId) is { } item
            && WQUIManager.Instance?.OpenDialog(ShowItemsDetailDialog)?.Get<ShowItemsDetailDialog>() is { } details)
            details.Setup(item.id, item.icon, item.GetItemTitle(), item.GetItemDescription(), keyORcoin: true, buyThroughCost, BuyIfSame);
        else
            ToasterHelper.ShowBuyoutToaster(VLoc.T("Dialogs", "Merchant_BuyThrough_Top") ?? "", "", () => buyThroughCost, BuyIfSame, extraLowVersion: true);

        void BuyIfSame()
        {
            if (this != null && data == offer)
                BuyThroughCallback();
        }
    }

    /// <summary>Sells the goods, after the player has paid for those that are missing.</summary>
    public void BuyThroughCallback()
    {
        if (Checked)
        {
            // The last harvest may still have been on its way to the barn when the player saw the price.
            Sell(isBuyThrough: false);
            return;
        }
        var (price, offer) = (buyThroughCost, data);
        GemPurchase.Offer(price, "merchant", data?.itemId ?? "", "MerchantOfferBuyThrough", IsStillOffered, () =>
        {
            var bought = new System.Text.StringBuilder();
            foreach (var line in lines)
            {
                var have = InventoryHelper.CountOf(line.itemId);
                bought.Append(CultureInfo.InvariantCulture, $"{line.itemId},{data!.amount - have}/{data.amount};");
                InventoryHelper.Currency!.Remove(line.itemId, Math.Min(have, line.amount), "MerchantOfferBuyThrough");
            }
            RaiseMerchantItemBuyout(data!, InventoryHelper.HardCurrency, price, MerchantId, bought.ToString());
            Sell(isBuyThrough: true);
        });

        bool IsStillOffered() => this != null && IsOpen && data == offer && price == buyThroughCost;
    }

    private void OnBuyThrough(WQButtonCallDelegate button) => SetUpBuyThrough(!OrderboardBonusRewardsDialog.isOpen, 1f);

    /// <summary>Ends the wait for gems. It is over as soon as that is paid, whatever becomes of the card.</summary>
    private void OnBuyThroughWait(WQButtonCallDelegate button)
    {
        GemPurchase.Offer(buyThroughWaitCost, "merchant", "speedup_offer_timer", "MerchantOfferWaitBuyThrough", IsWaiting, () =>
        {
            (data!.state, data.dismissTime) = ("", 0L);
            WQGameManager.RequestSaveUserBlob();
            if (BuyThroughButton.Alive()?.Get<Button>() is { } skip)
                skip.IsUsable = false;
            StartRoutine(Leave("MerchantWaitComplete"));
        });

        bool IsWaiting() => this != null && data is { state: "wait" };
    }
}
