namespace Shopvane;

public static class MerchantExtensions
{
    /// <summary>Whether the wait after a dismissal is over.</summary>
    public static bool shouldUnveil(this ProtoMerchantOffer mo, int waitSeconds) =>
        mo.state == "wait" && WQTime.CurrentUnix() - mo.dismissTime >= waitSeconds;

    /// <summary>Corrects when an offer was sent away, if the clock was ahead at that time.</summary>
    public static void EndWrongWait(this ProtoMerchantOffer mo)
    {
        if (mo.state == "wait")
            mo.dismissTime = WQTime.EndOfWait(mo.dismissTime, 0);
    }

    /// <summary>What the player lacks for the offer that is nearest; null when one can be taken, or none is open.</summary>
    public static Delay? Missing(this IReadOnlyCollection<ProtoMerchantOffer> offers) =>
        InventoryHelper.Currency is { } purse && !offers.Any(static offer => offer.check())
        && offers.Where(static offer => offer.state is not ("wait" or "complete"))
            .Select(offer => InventoryHelper.GetRemainingItems((offer.items ?? []).Select(static line => KeyValuePair.Create(line.itemId, line.amount)), purse))
            .MinBy(static missing => missing.Values.Sum()) is { Count: > 0 } missing ? Delay.Missing(missing) : null;

    /// <summary>Whether the player has everything that is asked for, and the offer can be taken.</summary>
    public static bool check(this ProtoMerchantOffer mo)
    {
        if (mo.state is "wait" or "complete" || InventoryHelper.Currency is not { } purse)
            return false;
        foreach (var line in mo.items ?? [])
            if (purse.GetCount(line.itemId) < line.amount)
                return false;
        return true;
    }
}
