namespace Shopvane;

/// <summary>A lot of goods on sale, and its place at a stall.</summary>
public class SeafarerOffer : SavedRecord
{
    public string id = "", itemId = "", costItem = "coin", seller = "0", buyer = "";

    /// <summary>The price is for one piece.</summary>
    public int amount = 1, price = 1;

    public int status, index;

    /// <summary>1 for what is traded over the sea.</summary>
    public int voyage;

    public long createdAt;

    /// <summary>The end of a rented place, in Unix seconds; 0 for one's own.</summary>
    public long autobuyTime;

    public TradeMarket Market => voyage > 0 ? SeafarerManager.Instance! : SeafarerManager_New.Instance!;

    public ProtoInventoryItem? Item => ItemManager.Instance?.GetItem(itemId);

    public int Total => (int)((long)amount * price);

    /// <summary>Amounts and prices come from others: nothing may be free, pay the buyer, or be dearer than can be counted.</summary>
    public bool IsSound => amount > 0 && price > 0 && (long)amount * price <= int.MaxValue && costItem == "coin" && Item is not null;

    /// <summary>A rented place that is empty when its time is up belongs to the market again. True when that has just happened.</summary>
    public bool LockIfOver()
    {
        if (status != SeafarerOfferStatus.STATUS_AVALIABLE || autobuyTime <= 0 || WQTime.SecondsUntil(autobuyTime) > 0f)
            return false;
        (status, autobuyTime) = (SeafarerOfferStatus.STATUS_DELETED, 0);
        return true;
    }

    public string ToJson() => Json.Write(new OrderedMap
    {
        ["id"] = id, ["itemId"] = itemId, ["amount"] = amount, ["price"] = price, ["costItem"] = costItem,
        ["seller"] = seller, ["createdAt"] = createdAt, ["index"] = index,
    });

    public static SeafarerOffer? LoadFromJson(string text) => Json.ReadMap(text) is { } saved ? Load<SeafarerOffer>(saved) : null;

    public static List<SeafarerOffer> LoadList(object? list) =>
        [.. (list as List<object?> ?? []).OfType<OrderedMap>().Select(Load<SeafarerOffer>).OrderBy(static offer => offer.index)];

    protected override void Exchange(SavedFields fields)
    {
        id = fields.Value("id", id);
        itemId = fields.Value("itemId", itemId);
        amount = fields.Value("amount", amount, 1);
        price = fields.Value("price", price, 1);
        costItem = fields.Value("costItem", costItem, "coin");
        status = fields.Value("status", status);
        seller = fields.Value("seller", seller, "0");
        buyer = fields.Value("buyer", buyer);
        voyage = fields.Value("voyage", voyage);
        createdAt = fields.Value("createdAt", createdAt);
        autobuyTime = fields.Value("autobuyTime", autobuyTime);
        index = fields.Value("index", index);
    }
}
