using System.Globalization;

namespace Shopvane;

/// <summary>Which packages the game recommends to whoever lacks a currency.</summary>
public static class IAPManager
{
    /// <summary>How many are shown side by side.</summary>
    private const int Window = 3;

    /// <summary>What the payment service knows the package by; 0 when it doesn't sell it.</summary>
    public static int PayPointOf(ProtoInAppPurchase package) =>
        int.TryParse(package.itemCode, CultureInfo.InvariantCulture, out var point) && PayConstant.getPayPointPrice(point) > 0 ? point : 0;

    /// <summary>How much of a currency a package holds.</summary>
    public static int AmountOf(ProtoInAppPurchase package, string currency) =>
        (package.currencyAmounts ?? []).Where(amount => amount.Key == currency).Sum(static amount => amount.Value);

    /// <summary>The smallest ones; if none of them covers the cost, the first that does, between its neighbours.</summary>
    /// <param name="currency">The item that is missing.</param>
    /// <param name="cost">What the player wants to pay.</param>
    public static List<ProtoInAppPurchase> GetRecommendPackages(string currency, int cost)
    {
        List<ProtoInAppPurchase> packages =
        [
            .. WQProtoDatabase.All<ProtoInAppPurchase>()
                .Where(package => package.showToUser && AmountOf(package, currency) > 0 && PayPointOf(package) > 0)
                .OrderBy(package => AmountOf(package, currency)),
        ];
        var enough = packages.FindIndex(package => AmountOf(package, currency) >= cost);
        var first = enough < Window && enough >= 0 ? 0 : enough < 0 ? packages.Count : enough - 1;
        first = Math.Clamp(first, 0, Math.Max(0, packages.Count - Window));
        return packages.GetRange(first, Math.Min(Window, packages.Count));
    }
}
