namespace Shopvane;

/// <summary>A row of the cash shop: what it holds, and how its card looks.</summary>
public sealed class StoreCurrency
{
    /// <summary>A card that opens a gift package, and one for a short film.</summary>
    public const string Gift = "gift", Film = "freeGift";

    public int id;

    /// <summary>One below the <see cref="TabType"/> that shows it.</summary>
    public int tab;

    /// <summary>What the payment service knows it by.</summary>
    public int payid;

    public string type = "", icon = "";

    /// <summary>The package that a gift's card opens.</summary>
    public int giftid;

    /// <summary>Many buy it.</summary>
    public int ishotSail;

    /// <summary>The amount, its currency, and how much of it is on top.</summary>
    [Column(Separator = '|')] public string[] desc = [];

    [Column(Separator = '|')] public List<Currency.Item> items = [];

    public string OnTop => desc.ElementAtOrDefault(2) ?? "";
}
