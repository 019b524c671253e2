namespace Shopvane;

/// <summary>What may lie on Mr Finch's shelf of seeds and tools.</summary>
public sealed class ShopMaterial
{
    private const int InGems = 1;

    public int id;

    /// <summary>1 to 4: from each group a fixed number is drawn.</summary>
    public int group;

    /// <summary>The farm levels at which it can be drawn.</summary>
    public int MinlimitLv, MaxlimitLv;

    public int pricetype, price;

    /// <summary>Tenths of the usual price; 0 for the usual one.</summary>
    public int discount;

    /// <summary>Many buy it.</summary>
    public int sailtab;

    [Column(Separator = '|')] public List<Currency.Item> items = [];

    public Currency.Item Price => new() { key = pricetype == InGems ? InventoryHelper.HardCurrency : InventoryHelper.SoftCurrency, amount = price };

    public bool IsFor(int level) => MinlimitLv <= level && level <= MaxlimitLv;
}
