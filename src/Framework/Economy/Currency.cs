namespace Shopvane;

/// <summary>What the shop and the design tables deal in: here a gift package.</summary>
public partial class Currency
{
    public int id;

    /// <summary>What the payment service knows it by; 0 for what is not for sale.</summary>
    public int payId;

    /// <summary>Keys of the language table.</summary>
    public string name = "", desc = "";

    public string icon = "";

    /// <summary>Where it is sold: "3" beside the lucky wheel.</summary>
    public string type = "";

    [Column(Separator = '|')] public List<Item> items = [];

    /// <summary>Percent of the offers at random that really come.</summary>
    public int odds;

    /// <summary>Seconds between two such offers, and how long the player has to be idle before.</summary>
    public int cd, duration;

    public Currency With(List<Item> goods)
    {
        var copy = (Currency)MemberwiseClone();
        copy.items = goods;
        return copy;
    }

    /// <summary>An item's picture, by its record.</summary>
    public static string IconOf(string item) => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item)?.icon ?? item;

    /// <summary>Each item once, with all that there is of it.</summary>
    public static IEnumerable<Item> Sum(IEnumerable<Item> goods) => goods
        .GroupBy(static item => item.key)
        .Select(static alike => new Item { key = alike.Key, amount = alike.Sum(static item => item.amount) });

    /// <summary>Goods in a few words, as on a bill.</summary>
    public static string Words(IEnumerable<Item> goods) => string.Join(" + ", goods.Select(static item => Words(item.key, item.amount)));

    public static string Words(IEnumerable<KeyValuePair<string, int>> goods) => string.Join(" + ", goods.Select(static item => Words(item.Key, item.Value)));

    public static string Words(string item, int amount) =>
        $"{LocaleFormatter.formatNumber(amount)} {WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item)?.GetItemName(amount)}";
}
