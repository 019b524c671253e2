namespace Economy;

/// <summary>An amount of real money, or of one of the game's currencies.</summary>
public sealed record Price(decimal Value, string? CurrencyCode, bool IsRealMoney = false)
{
    /// <summary>The price as the store writes it.</summary>
    public string? DisplayPrice { get; init; }

    /// <summary>A price of 0 dollars.</summary>
    public static Price getDefaultPriceObject() => new(0m, "USD", IsRealMoney: true);

    public OrderedMap ToDictionary() => new()
    {
        ["class"] = "price", ["value"] = (double)Value, ["realMoney"] = IsRealMoney, ["currencyCode"] = CurrencyCode, ["displayPrice"] = DisplayPrice,
    };

    public static Price? FromDictionary(OrderedMap? saved) => saved is null ? null :
        new Price(saved.OptDecimal("value", -1), saved.GetString("currencyCode"), saved.GetBool("realMoney"))
        {
            DisplayPrice = saved.GetString("displayPrice"),
        };
}
