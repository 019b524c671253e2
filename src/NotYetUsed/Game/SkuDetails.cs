using System.Globalization;

namespace Shopvane;

/// <summary>A store's description of something that it sells for money.</summary>
public sealed class SkuDetails(OrderedMap product)
{
    private const decimal Micros = 1_000_000m;

    /// <summary>The game's own number for the product; -1 for none.</summary>
    public int mChargeIndex { get; } = SavedValue.Read(product, "cIndex", -1);

    public string mChargeId { get; } = SavedValue.Read(product, "productId", "");

    /// <summary>The price as the store writes it.</summary>
    public string mPrice { get; } = SavedValue.Read(product, "price", "");

    /// <summary>The price in millionths of the currency; -1 for none.</summary>
    public long mPriceAmountMicros { get; } = SavedValue.Read(product, "price_amount_micros", -1L);

    public string mPriceCurrencyCode { get; } = SavedValue.Read(product, "price_currency_code", "");

    public string mTitle { get; } = SavedValue.Read(product, "title", "");

    public string mDescription { get; } = SavedValue.Read(product, "description", "");

    /// <summary>Whether it is paid again each month.</summary>
    public bool isMonth { get; } = SavedValue.Read(product, "is_sub", 0) == 1;

    public string mJson => Json.Write(product);

    /// <summary>The price, such as "USD 4.99", or "USD 5" if it is round.</summary>
    public string getDisplayPrice()
    {
        var price = (mPriceAmountMicros / Micros).ToString("0.00", CultureInfo.InvariantCulture);
        return $"{mPriceCurrencyCode} {(price.EndsWith(".00", StringComparison.Ordinal) ? price[..^3] : price)}";
    }
}
