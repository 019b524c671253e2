using System.Globalization;

namespace Economy;

/// <summary>Something for sale.</summary>
/// <param name="Code">The service's name for it.</param>
/// <param name="Sku">The store's.</param>
/// <param name="Price">Null for what can't be bought for money now.</param>
/// <param name="XData">What only the game understands.</param>
public sealed record Item(string Code, string Sku, string Name, string CategoryCode, Price? Price, IReadOnlyList<Adjustment> Adjustments, OrderedMap XData)
{
    /// <summary>Null for an entry that names no item.</summary>
    internal static Item? Read(OrderedMap data, IReadOnlyList<string> currencies)
    {
        if (data.GetValueOrDefault("item_code") is not string { Length: > 0 } code || data.GetValueOrDefault("processor_sku") is not string { Length: > 0 } sku || data.GetValueOrDefault("deleted_at") is not null)
            return null;
        var price = data.GetValueOrDefault("real_purchase_available") is true
            && data.GetValueOrDefault("localized_unit_price_currency_code") is string currency
            && data.GetValueOrDefault("localized_unit_price_amount") is double or long
                ? new Price(Convert.ToDecimal(data["localized_unit_price_amount"], CultureInfo.InvariantCulture), currency) : null;
        return new Item(
            code, sku, Text("name"), Text("category_code"), price, Adjustment.ReadAll(data, currencies), data.GetValueOrDefault("x_data") as OrderedMap ?? []);

        string Text(string key) => data.GetValueOrDefault(key) as string ?? "";
    }
}
