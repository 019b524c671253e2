namespace Shopvane;

/// <summary>Sells a package to special players, with a fifth more of everything.</summary>
public static class SpecialUserGiftManager
{
    private const float WithBonus = 1.2f;

    public static void Confirm(Currency gift, int openPos, Action<Currency>? paid = null) =>
        PaymentSDK.doCharge(gift.payId, openPos, GameText.Of(gift.name), () =>
        {
            GiftPackageDialog_Small.HandOver(gift, [.. gift.items.Select(More)]);
            paid?.Invoke(gift);
        }, picture: gift.icon);

    /// <summary>Adds the fifth, rounded up. Round numbers stay round.</summary>
    internal static int More(int amount)
    {
        var more = (int)MathF.Ceiling(WithBonus * amount);
        return amount % 100 == 0 ? more / 10 * 10 : more;
    }

    private static Currency.Item More(Currency.Item item) => new() { key = item.key, amount = More(item.amount), icon = item.icon };
}
