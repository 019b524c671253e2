namespace Shopvane;

/// <summary>A row of the cash shop: what it holds, and how its card looks.</summary>
public sealed class StoreCurrency
{
    /// <summary>Types of rows: one opens a gift package, the other pays for a short film.</summary>
    public const string Gift = "gift", Film = "freeGift";

    public int id;

    /// <summary>The number of the <see cref="TabType"/> that shows it, less one.</summary>
    public int tab;

    /// <summary>The product's number at the payment service.</summary>
    public int payid;

    public string type = "", icon = "";

    /// <summary>The id of the package that a gift's card opens.</summary>
    public int giftid;

    /// <summary>Above 0 to say that many buy it.</summary>
    public int ishotSail;

    /// <summary>The amount, its currency, and how much of it is a bonus.</summary>
    [Column(Separator = '|')] public string[] desc = [];

    [Column(Separator = '|')] public List<Currency.Item> items = [];

    /// <summary>The part of the amount that is a bonus; empty for none.</summary>
    public string Bonus => desc.ElementAtOrDefault(2) ?? "";
}
