namespace Shopvane;

/// <summary>Asks before a merchant is sent away for hours, if the player would lose something by it.</summary>
internal static class Farewell
{
    /// <param name="button">The key of the text on the button that sends the merchant away.</param>
    /// <param name="ready">The goods that could be handed over; null for none.</param>
    /// <param name="leave">Sends the merchant away. It must check whether he is still there, as the question may have been open for a while.</param>
    /// <param name="loss">What the player loses even if no goods are ready; null for nothing.</param>
    public static void Ask(string button, IEnumerable<KeyValuePair<string, int>>? ready, Action leave, string? loss = null)
    {
        var question = ready is null ? loss : GameText.Of("merchant_goods_ready", Currency.Words(ready));
        if (question is null)
            leave();
        else
            Question.Ask(GameText.Of(button), question, leave, button, isLoss: true);
    }

    /// <summary>The goods of the first order that can be filled; null when there is none.</summary>
    public static IEnumerable<KeyValuePair<string, int>>? ReadyFor(IEnumerable<ProtoMerchantOffer> orders) =>
        orders.FirstOrDefault(static order => order.check())?.items!.Select(static line => KeyValuePair.Create(line.itemId, line.amount));
}
