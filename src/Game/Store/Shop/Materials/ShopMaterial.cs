namespace Shopvane;

/// <summary>What may lie on Mr Finch's shelf of seeds and tools.</summary>
public sealed class ShopMaterial
{
    private const int InGems = 1;

    public int id;

    /// <summary>From 1 to 4. A fixed number is drawn from each group.</summary>
    public int group;

    /// <summary>The farm levels at which it can be drawn.</summary>
    public int MinlimitLv, MaxlimitLv;

    public int pricetype, price;

    /// <summary>The price in tenths of the usual one; 0 if it isn't reduced.</summary>
    public int discount;

    /// <summary>Above 0 to say that many buy it.</summary>
    public int sailtab;

    [Column(Separator = '|')] public List<Currency.Item> items = [];

    public Currency.Item Price => new() { key = pricetype == InGems ? InventoryHelper.HardCurrency : InventoryHelper.SoftCurrency, amount = price };

    public bool IsFor(int level) => MinlimitLv <= level && level <= MaxlimitLv;
}
