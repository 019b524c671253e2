namespace Shopvane;

/// <summary>Asks before a merchant is sent away for hours, if the player has goods at hand that he would pay for now.</summary>
internal static class Farewell
{
    /// <param name="button">The key of the text on the button that sends the merchant away.</param>
    /// <param name="ready">The goods that could be handed over; null for none.</param>
    /// <param name="leave">Sends the merchant away. It must check whether he is still there, as the question may have been open for a while.</param>
    public static void Ask(string button, IEnumerable<KeyValuePair<string, int>>? ready, Action leave)
    {
        if (ready is null)
            leave();
        else
            Question.Ask(GameText.Of(button), GameText.Of("merchant_goods_ready", Currency.Words(ready)), leave, button, isLoss: true);
    }

    /// <summary>The goods of the first order that can be filled; null when there is none.</summary>
    public static IEnumerable<KeyValuePair<string, int>>? ReadyFor(IEnumerable<ProtoMerchantOffer> orders) =>
        orders.FirstOrDefault(static order => order.check())?.items!.Select(static line => KeyValuePair.Create(line.itemId, line.amount));
}
