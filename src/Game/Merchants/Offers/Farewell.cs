namespace Shopvane;

/// <summary>Whoever sends a merchant away for hours is asked first, if there are goods at hand that he would pay for now.</summary>
internal static class Farewell
{
    /// <param name="button">The text of the button that sends him away.</param>
    /// <param name="ready">What could be handed over; null for nothing.</param>
    /// <param name="leave">Looks again at whether he is still there: the question may have been open for a while.</param>
    public static void Ask(string button, IEnumerable<KeyValuePair<string, int>>? ready, Action leave)
    {
        if (ready is null)
            leave();
        else
            Question.Ask(GameText.Of(button), GameText.Of("merchant_goods_ready", Currency.Words(ready)), leave, button, isLoss: true);
    }

    /// <summary>The first of his orders that can be filled.</summary>
    public static IEnumerable<KeyValuePair<string, int>>? ReadyFor(IEnumerable<ProtoMerchantOffer> orders) =>
        orders.FirstOrDefault(static order => order.check())?.items!.Select(static line => KeyValuePair.Create(line.itemId, line.amount));
}
