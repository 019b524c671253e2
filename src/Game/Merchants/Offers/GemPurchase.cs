namespace Shopvane;

/// <summary>
/// The one way in which merchants sell for gems. The player may be asked first, and the world may change while the question is open:
/// so it pays only if the purchase still makes sense and the gems are still there.
/// </summary>
public static class GemPurchase
{
    /// <param name="price">In gems.</param>
    /// <param name="merchant">Told with the occasion to whoever sells gems, when there are too few.</param>
    /// <param name="occasion">What was to be bought.</param>
    /// <param name="reason">Told with the payment.</param>
    /// <param name="isStillWanted">Asked now and again at the payment.</param>
    /// <param name="then">Delivers.</param>
    public static void Offer(int price, string merchant, string occasion, string reason, Func<bool> isStillWanted, Action then)
    {
        if (InventoryHelper.Currency is not { } purse || !isStillWanted())
            return;
        var gems = InventoryHelper.HardCurrency;
        if (purse.GetCount(gems) < price)
            WQEngineNotifications.RaiseNeedMorePremiumCurrency(merchant, occasion, price, null, true, "key");
        else
            InventoryHelper.ConfirmCurrencyDeduction(gems, price, purse, () =>
            {
                if (!isStillWanted() || purse.GetCount(gems) < price)
                    return;
                purse.Remove(gems, price, reason);
                then();
            });
    }
}
