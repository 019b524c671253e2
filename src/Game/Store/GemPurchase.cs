namespace Shopvane;

/// <summary>
/// All that the farm sells for gems is paid here. The player may be asked first, and the world may change while the question is open: so it only
/// takes the gems if the purchase still makes sense and they are still there.
/// </summary>
public static class GemPurchase
{
    /// <param name="price">The price in gems.</param>
    /// <param name="place">Where the player wanted to buy something. Passed on if there are too few gems.</param>
    /// <param name="occasion">What the player wanted to buy. Passed on if there are too few gems.</param>
    /// <param name="reason">The reason that is noted with the payment.</param>
    /// <param name="isStillWanted">Checked now, and again right before the payment.</param>
    /// <param name="then">Delivers what was bought.</param>
    /// <param name="tooFew">Called if there are too few gems, before anything else is offered.</param>
    public static void Offer(int price, string place, string occasion, string reason, Func<bool> isStillWanted, Action then, Action? tooFew = null)
    {
        if (!isStillWanted())
            return;
        Ask(price, place, occasion, () =>
        {
            var (purse, gems) = (InventoryHelper.Currency!, InventoryHelper.HardCurrency);
            if (!isStillWanted() || purse.GetCount(gems) < price)
                return;
            purse.Remove(gems, price, reason);
            then();
        }, tooFew);
    }

    /// <summary>Goes on if the player has the gems and agrees. For callers that take the gems themselves.</summary>
    /// <param name="tooFew">Called if there are too few gems, before anything else is offered.</param>
    public static void Ask(int price, string place, string occasion, Action then, Action? tooFew = null)
    {
        if (InventoryHelper.Currency is not { } purse)
            return;
        if (purse.GetCount(InventoryHelper.HardCurrency) < price)
            WQEngineNotifications.RaiseNeedMorePremiumCurrency(place, occasion, price, tooFew);
        else
            InventoryHelper.ConfirmCurrencyDeduction(InventoryHelper.HardCurrency, price, purse, then);
    }
}
