namespace Shopvane;

/// <summary>A lot of goods on sale, and its place at a stall.</summary>
public class SeafarerOffer : SavedRecord
{
    public string id = "", itemId = "", costItem = "coin", seller = "0", buyer = "";

    /// <summary>The price is for one piece.</summary>
    public int amount = 1, price = 1;

    public int status, index;

    /// <summary>1 for trade over the sea, 0 for the stalls.</summary>
    public int voyage;

    public long createdAt;

    /// <summary>When the place's rent ends, in Unix seconds; 0 if it isn't rented.</summary>
    public long autobuyTime;

    public TradeMarket Market => voyage > 0 ? SeafarerManager.Instance! : SeafarerManager_New.Instance!;

    public ProtoInventoryItem? Item => ItemManager.Instance?.GetItem(itemId);

    public int Total => (int)((long)amount * price);

    /// <summary>
    /// Whether an offer can be trusted, as amounts and prices come from others: nothing may be free, pay the buyer, or cost more than can be counted.
    /// </summary>
    public bool IsSound => amount > 0 && price > 0 && (long)amount * price <= int.MaxValue && costItem == "coin" && Item is not null;

    /// <summary>Returns a rented place to the market if it is empty and its time is up. True if that has just happened.</summary>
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
