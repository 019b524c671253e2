namespace Shopvane;

public static class MerchantExtensions
{
    /// <summary>The wait after a dismissal is over.</summary>
    public static bool shouldUnveil(this ProtoMerchantOffer mo, int waitSeconds) =>
        mo.state == "wait" && WQTime.CurrentUnix() - mo.dismissTime >= waitSeconds;

    /// <summary>After the clock was set back nobody was sent away later than now.</summary>
    public static void EndWrongWait(this ProtoMerchantOffer mo)
    {
        if (mo.state == "wait")
            mo.dismissTime = WQTime.EndOfWait(mo.dismissTime, 0);
    }

    /// <summary>The player has all that is asked for, and the offer can be taken.</summary>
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
