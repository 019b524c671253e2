namespace Shopvane;

/// <summary>A row of the cash shop: what it holds.</summary>
public sealed class StoreCurrency
{
    public int id;
    [Column(Separator = '|')] public List<Currency.Item> items = [];
}
