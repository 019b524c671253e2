using System.Globalization;
using Economy;

namespace Shopvane;

/// <summary>Sells packages of the design data: through the online catalogue while that is open, else at their own pay points.</summary>
public static class PackageSale
{
    private const string StarterPack = "starterpack", HasStarterPack = "DidBuyStarterPack";
    private const int RoundTo = 50;

    /// <summary>The pay point of a package, which is the last part of its code; 0 if the package isn't for sale.</summary>
    public static int PayPointOf(ProtoInAppPurchase package) =>
        package.itemCode?.Split('_')[^1] is { } code
        && int.TryParse(code, CultureInfo.InvariantCulture, out var point)
        && PayConstant.getPayPointPrice(point) > 0
            ? point
            : 0;

    /// <summary>The package that an offer of the online catalogue stands for.</summary>
    public static ProtoInAppPurchase? PackageOf(string? itemCode) =>
        itemCode is null ? null : WQProtoDatabase.All<ProtoInAppPurchase>().FirstOrDefault(package => package.itemCode == itemCode);

    /// <param name="bonusOn">The currency with a bonus for this player, if the package is shown with one.</param>
    public static List<Currency.Item> GoodsOf(ProtoInAppPurchase package, string? bonusOn = null)
    {
        var goods = Grown(Offered(package)
            ?? [.. (package.currencyAmounts ?? []).Select(static amount => new Currency.Item { key = amount.Key, amount = amount.Value })]);
        foreach (var item in goods)
            item.amount += item.key == bonusOn ? IAPManager.BonusOf(package, item.key) : 0;
        return goods;
    }

    /// <summary>The higher the player's level, the more coins the same money buys, about in step with a gem's worth. An experiment can change this.</summary>
    public static List<Currency.Item> Grown(List<Currency.Item> goods)
    {
        var variant = ExperimentManager.GetExperimentVariant("shopmobile_iap_coinmultipliers");
        var share = variant switch { 2 => 0.7, 3 => 1.5, 4 => 2.0, _ => 1.0 };
        var level = variant is >= 0 and <= 4 ? WQLevelManager.CurLevel : 1;
        var growth = share * Math.Exp((float)WQProtoDatabase.GetSetting("CoinExpMultiplier") * level);
        return goods.ConvertAll(item => item.key != InventoryHelper.SoftCurrency ? item : new Currency.Item
        {
            key = item.key, icon = item.icon, category = item.category, amount = RoundTo * (int)Math.Round(Math.Truncate(item.amount * growth) / RoundTo),
        });
    }

    /// <summary>Shows the price as the seller writes it.</summary>
    public static void ShowPrice(Label label, ProtoInAppPurchase package)
    {
        PocketMoneyPill.ShowPrice(label, PayPointOf(package));
        if (EconomyRoad.OfferFor(package) is { } offer)
            label.Text = PriceOf(offer);
    }

    /// <summary>The price of an offer in the online catalogue.</summary>
    public static string PriceOf(Economy.Item offer) => PriceText.Of(offer.LocalizedPrice!, PlayerLanguage.Culture);

    /// <summary>Notes packages that are sold only once.</summary>
    public static void Remember(ProtoInAppPurchase package)
    {
        if (package.id!.StartsWith(StarterPack, StringComparison.Ordinal))
            InventoryHelper.SetFlag(HasStarterPack, 1);
    }

    /// <param name="place">Where in the game the player asked for it, for the statistics.</param>
    /// <param name="paid">Called when it is paid.</param>
    /// <param name="card">The news card with the offer, if any: there it can be bought only once.</param>
    public static void Buy(ProtoInAppPurchase package, IReadOnlyList<Currency.Item> goods, int place, Action? paid = null, ProtoMotd? card = null)
    {
        if (EconomyRoad.OfferFor(package) is { } offer)
        {
            EconomyRoad.Instance!.Buy(offer, BonusIn(goods, Offered(package)!), paid, card: card);
            return;
        }
        PaymentSDK.doCharge(PayPointOf(package), place, Currency.Words(goods), () =>
        {
            Prizes.Give(goods, nameof(PackageSale), Vector3.Zero);
            ToasterHelper.ShowInfoToaster(GameText.Of("pay_thanks"), 1.5f);
            Remember(package);
            paid?.Invoke();
            SaleCard.EndOffer(card);
        }, picture: package.icon, package: package.id!);
    }

    /// <summary>What the game adds to an offer of the online catalogue.</summary>
    internal static IEnumerable<Currency.Item> BonusIn(IEnumerable<Currency.Item> goods, List<Currency.Item> offered)
    {
        return goods
            .Select(item => new Currency.Item { key = item.key, amount = item.amount - AmountOffered(item.key) })
            .Where(static item => item.amount > 0);

        int AmountOffered(string key) => offered.Where(item => item.key == key).Sum(static item => item.amount);
    }

    private static List<Currency.Item>? Offered(ProtoInAppPurchase package) =>
        EconomyRoad.OfferFor(package) is { } offer ? EconomyRoad.GoodsOf(offer.Adjustments) : null;
}
