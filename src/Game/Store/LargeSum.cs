namespace Shopvane;

/// <summary>
/// Asks the player first before more than half of the coins or gems is spent. For everything that a single tap pays, as in a list: a
/// window for a single purchase is a question already.
/// </summary>
public static class LargeSum
{
    /// <summary>The player is never asked about sums below these.</summary>
    private const int FewCoins = 200, FewGems = 10;

    /// <param name="item">Coins or gems. The player is never asked about anything else.</param>
    /// <param name="price">The price in this item.</param>
    /// <param name="pay">Takes the price. Has to check again whether the purchase makes sense, as the question may have been open for a while.</param>
    /// <param name="part">What part of the purse is large: 2 for more than half of it, 4 for more than a quarter, int.MaxValue for any.</param>
    /// <param name="what">Names the purchase, if that isn't plain from what the player has tapped.</param>
    public static void Ask(string item, int price, Action pay, int part = 2, string? what = null)
    {
        if (!IsLarge(item, price, part))
        {
            pay();
            return;
        }
        var left = InventoryHelper.CountOf(item) - price;
        Question.Ask(
            what ?? GameText.Of("ui_LargeSum"), GameText.Of("ui_LargeSumLeaves", Currency.Words(item, price), Currency.Words(item, left)),
            pay, "ui_Buy", Currency.IconOf(item));
    }

    private static bool IsLarge(string item, int price, int part)
    {
        var few = item == InventoryHelper.SoftCurrency ? FewCoins : item == InventoryHelper.HardCurrency ? FewGems : int.MaxValue;
        var have = InventoryHelper.CountOf(item);
        return price >= few && price <= have && price > have / part && !Lessons.IsOnRails();
    }
}
