using System.Globalization;

namespace Shopvane;

/// <summary>Sells packages of the design data: from the online catalogue while that is open, else at their own pay points.</summary>
public static class PackageSale
{
    private const string StarterPack = "starterpack", HasStarterPack = "DidBuyStarterPack";

    /// <summary>Offers of a season have a code of their own, at whose end the pay point stands. 0 for what is not sold.</summary>
    public static int PayPointOf(ProtoInAppPurchase package) =>
        package.itemCode?.Split('_')[^1] is { } code && int.TryParse(code, CultureInfo.InvariantCulture, out var point) && PayConstant.getPayPointPrice(point) > 0 ? point : 0;

    public static List<Currency.Item> GoodsOf(ProtoInAppPurchase package) =>
        EconomyRoad.OfferFor(package) is { } offer
            ? EconomyRoad.GoodsOf(offer.Adjustments)
            : [.. (package.currencyAmounts ?? []).Select(static amount => new Currency.Item { key = amount.Key, amount = amount.Value })];

    /// <param name="goods">What is handed over, if the online catalogue doesn't see to that.</param>
    /// <param name="place">From where it was asked, for the statistics.</param>
    /// <param name="done">It is paid.</param>
    public static void Buy(ProtoInAppPurchase package, IReadOnlyList<Currency.Item> goods, int place, Action done)
    {
        if (EconomyRoad.OfferFor(package) is { } offer)
        {
            EconomyRoad.Instance!.Buy(offer, Finish);
            return;
        }
        PaymentSDK.doCharge(PayPointOf(package), place, Currency.Words(goods), () =>
        {
            PaymentSDK.Deliver(goods, nameof(PackageSale), Vector3.Zero);
            ToasterHelper.ShowInfoToaster(GameText.Of("pay_thanks"), 1.5f);
            Finish();
        }, picture: package.icon);

        void Finish()
        {
            if (package.id!.StartsWith(StarterPack, StringComparison.Ordinal))
                InventoryHelper.SetFlag(HasStarterPack, 1);
            done();
        }
    }
}
