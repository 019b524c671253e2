namespace Shopvane;

/// <summary>A gift package of the shop. <see cref="Item"/> is an amount of something, which the design tables use for prices and rewards, too.</summary>
public partial class Currency
{
    public int id;

    /// <summary>The package's number at the payment service; 0 if it isn't for sale.</summary>
    public int payId;

    /// <summary>Keys of the language table.</summary>
    public string name = "", desc = "";

    public string icon = "";

    /// <summary>Where it is sold, such as "3" for beside the lucky wheel.</summary>
    public string type = "";

    [Column(Separator = '|')] public List<Item> items = [];

    /// <summary>How many percent of the random offers are really made.</summary>
    public int odds;

    /// <summary>Seconds between two random offers, and seconds that the player has to be idle before one.</summary>
    public int cd, duration;

    public Currency With(List<Item> goods)
    {
        var copy = (Currency)MemberwiseClone();
        copy.items = goods;
        return copy;
    }

    /// <summary>The picture of an item, from its record.</summary>
    public static string IconOf(string item) => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item)?.icon ?? item;

    /// <summary>Adds up goods, so that each item occurs only once.</summary>
    public static IEnumerable<Item> Sum(IEnumerable<Item> goods) => goods
        .GroupBy(static item => item.key)
        .Select(static alike => new Item { key = alike.Key, amount = alike.Sum(static item => item.amount) });

    /// <summary>Goods in a few words, as on a bill.</summary>
    public static string Words(IEnumerable<Item> goods) => string.Join(" + ", goods.Select(static item => Words(item.key, item.amount)));

    public static string Words(IEnumerable<KeyValuePair<string, int>> goods) => string.Join(" + ", goods.Select(static item => Words(item.Key, item.Value)));

    public static string Words(string item, int amount) => VLoc.T2(
        "Dialogs", "Reward_Free_Item",
        "amount", LocaleFormatter.formatNumber(amount), "itemName", WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item)?.GetItemName(amount)) ?? "";
}
