namespace Shopvane;

/// <summary>
/// Whoever would spend more than half of what he has is asked first. For everything that a single tap pays, as in a list;
/// a window that only stands there for one purchase is a question already.
/// </summary>
public static class LargeSum
{
    /// <summary>Below these nobody thinks twice.</summary>
    private const int FewCoins = 200, FewGems = 10;

    /// <param name="item">Coins or gems; anything else is not asked about.</param>
    /// <param name="price">Of it.</param>
    /// <param name="pay">Looks again at whether it still makes sense: the question may have been open for a while.</param>
    public static void Ask(string item, int price, Action pay)
    {
        if (!IsLarge(item, price))
        {
            pay();
            return;
        }
        var left = InventoryHelper.CountOf(item) - price;
        Question.Ask(
            GameText.Of("ui_LargeSum"), GameText.Of("ui_LargeSumLeaves", Currency.Words(item, price), Currency.Words(item, left)),
            pay, "ui_Buy", Currency.IconOf(item));
    }

    public static bool IsLarge(string item, int price)
    {
        var few = item == InventoryHelper.SoftCurrency ? FewCoins : item == InventoryHelper.HardCurrency ? FewGems : int.MaxValue;
        var have = InventoryHelper.CountOf(item);
        return price >= few && price <= have && price > have / 2 && !Lessons.IsOnRails();
    }
}
