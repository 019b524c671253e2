using System.Globalization;

namespace Shopvane;

/// <summary>Recommends packages to a player who has too little of a currency.</summary>
public static class IAPManager
{
    private const int PackagesInView = 3;

    /// <summary>How much of a currency a package holds.</summary>
    public static int AmountOf(ProtoInAppPurchase package, string currency) =>
        (package.currencyAmounts ?? []).Where(amount => amount.Key == currency).Sum(static amount => amount.Value);

    /// <summary>The bonus for players who come back after a while, as a part of the package.</summary>
    public static float GetCurrentBonusPercent() =>
        PlayerPurchaseTracker.Instance?.getPlayerPayCategory(false) != PlayerPurchaseCategory.MONTHLY_ACTIVE_PAYER ? 0f
        : ExperimentManager.GetExperimentVariant("shopmobile_ooc_lapserdiscount") switch
        {
            2 => 0.1f,
            3 => 0.2f,
            4 => 0.3f,
            _ => 0f,
        };

    /// <summary>Whether something for money costs less than what it saves the player would cost in Mr Finch's shop.</summary>
    /// <param name="saved">Coins, gems, and other items that gems can buy.</param>
    public static bool IsMoneyCheaper(int payPoint, IEnumerable<KeyValuePair<string, int>> saved) => saved.Sum(one =>
        one.Key == InventoryHelper.SoftCurrency
            ? one.Value / AmountFor(payPoint, one.Key)
            : ItemManager.Instance!.GetItemCost(one.Key, one.Value) / AmountFor(payPoint, InventoryHelper.HardCurrency)) > 1f;

    public static int BonusOf(ProtoInAppPurchase package, string currency) => (int)(AmountOf(package, currency) * GetCurrentBonusPercent());

    /// <summary>The package that a pay point sells all year; null if it sells something else.</summary>
    public static ProtoInAppPurchase? PackageAt(int payPoint) => PackageSale.PackageOf(payPoint.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Picks packages by the rules of the design data for this player. Without any, it picks those that cost about as much as the last purchase, or the
    /// smallest ones. If none of them is enough, it picks the first that is, with its neighbours, or the largest ones.
    /// </summary>
    /// <param name="currency">The item that is missing.</param>
    /// <param name="missing">How much of it is missing for what the player wants to buy.</param>
    public static List<ProtoInAppPurchase> GetRecommendPackages(string currency, int missing)
    {
        var tracker = PlayerPurchaseTracker.Instance.Alive();
        if (tracker?.getTargetedIAPPackage(TargetedIAPType.OutOfCurrencyCrowns, "") is { } meant)
            return
            [
                .. meant.IAPPackages
                    .Select(static info => WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>(info.IAPPackageName))
                    .OfType<ProtoInAppPurchase>()
                    .Take(PackagesInView),
            ];
        List<ProtoInAppPurchase> packages =
        [
            .. WQProtoDatabase.All<ProtoInAppPurchase>()
                .Where(package => package.showToUser && AmountOf(package, currency) > 0 && PackageAt(PackageSale.PayPointOf(package)) == package)
                .OrderBy(package => AmountOf(package, currency))
                .Select(package => ReplacementFor(package) is { } other && AmountOf(other, currency) > 0 ? other : package),
        ];
        var last = tracker?.getLastTransactionItemCode(PurchaseCategory.HardCurrency);
        if (string.IsNullOrEmpty(last))
            last = tracker?.getLastTransactionItemCode(PurchaseCategory.Package);
        var paid = WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>(last) is { } bought ? PriceOf(bought) : 0;
        var around = Around(packages.IndexOf(packages.MinBy(package => Math.Abs(PriceOf(package) - paid))!));
        return around.Exists(IsEnough) ? around : Around(packages.TakeWhile(package => !IsEnough(package)).Count());

        bool IsEnough(ProtoInAppPurchase package) => AmountOf(package, currency) + BonusOf(package, currency) >= missing;

        static int PriceOf(ProtoInAppPurchase package) => PayConstant.getPayPointPrice(PackageSale.PayPointOf(package));

        List<ProtoInAppPurchase> Around(int middle) =>
            packages.GetRange(Math.Clamp(middle - 1, 0, Math.Max(0, packages.Count - PackagesInView)), Math.Min(PackagesInView, packages.Count));
    }

    /// <summary>How much of a currency the shop sells for the price of something else.</summary>
    private static float AmountFor(int payPoint, string currency)
    {
        var price = PayConstant.InPlayMoney(payPoint);
        var pack = IAPManager_New.StoreCurrencyList
            .Where(row => row.payid > 0 && row.items is [var item] && item.key == currency && PayConstant.InPlayMoney(row.payid) <= price)
            .MaxBy(static row => PayConstant.InPlayMoney(row.payid))!;
        return (float)PackageSale.Grown(pack.items)[0].amount * price / PayConstant.InPlayMoney(pack.payid);
    }

    /// <summary>The package that some players see in place of the usual one; null for none.</summary>
    private static ProtoInAppPurchase? ReplacementFor(ProtoInAppPurchase package) =>
        ExperimentManager.GetExperimentVariant("shopm_repeat_buyer_key_packages") == 2
        && WQProtoDatabase.GetDataByTypeAndId<ProtoInAppPurchase>(package.repeatBuyerReplacement) is { } other
        && PackageSale.PayPointOf(other) > 0
            ? other
            : null;
}
