namespace Shopvane;

/// <summary>
/// The one way in which the farm sells for gems. The player may be asked first, and the world may change while the question is open:
/// so it pays only if the purchase still makes sense and the gems are still there.
/// </summary>
public static class GemPurchase
{
    /// <param name="price">In gems.</param>
    /// <param name="place">Told with the occasion to whoever sells gems, when there are too few.</param>
    /// <param name="occasion">What was to be bought.</param>
    /// <param name="reason">Told with the payment.</param>
    /// <param name="isStillWanted">Asked now and again at the payment.</param>
    /// <param name="then">Delivers.</param>
    /// <param name="tooFew">As below.</param>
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

    /// <summary>For what pays by itself: goes on if the player has the gems and means it.</summary>
    /// <param name="tooFew">Runs before all windows close for the offer to get more.</param>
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
