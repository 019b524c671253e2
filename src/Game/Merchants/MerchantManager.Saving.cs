namespace Shopvane;

public partial class MerchantManager
{
    private const string Offers = "_currentOffers";

    public BlobSaveDictionary? GetBlobDataToSave()
    {
        var saved = new BlobSaveDictionary();
        foreach (var (merchant, offers) in _merchantOffers)
            saved.Add(merchant + Offers, new BlobSaveList(offers.Select(GetSaveDataForProtoOffer).GetEnumerator()));
        foreach (var merchant in _trollMerchantOrders.Keys)
            saved.Add(merchant + TrollOrders, GetSaveDataForProtoTrollMerchantOrders(merchant));
        saved.Add("completed10m", Log(_soldItems10m));
        saved.Add("completed1d", Log(_soldItems1d));
        return saved;
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        foreach (var merchant in Merchants.Keys)
        {
            RestoreTrollOrders(merchant, membersAndValues);
            if (QXUtil.GetList(membersAndValues, merchant + Offers) is { } offers)
                _merchantOffers[merchant] = offers.ConvertAll(static saved =>
                {
                    var offer = new ProtoMerchantOffer();
                    RestoreProtoOffer(offer, saved);
                    return offer;
                });
        }
        _soldItems10m = QXUtil.GetList(membersAndValues, "completed10m") ?? [];
        _soldItems1d = QXUtil.GetList(membersAndValues, "completed1d") ?? [];
    }

    /// <summary>
    /// Saves an offer of a merchant who keeps none himself. It is shorter than that of others, as it asks for one good only and pays no bonus.
    /// </summary>
    public static BlobSaveDictionary GetSaveDataForProtoOffer(ProtoMerchantOffer mo) => new()
    {
        { "id", mo.id },
        { "orderId", mo.orderId },
        { "itemId", mo.itemId },
        { "amount", mo.amount },
        { "price", mo.coinPrice },
        { "state", mo.state },
        { "dismissTime", mo.dismissTime },
        { "index", mo.index },
        { "xp", mo.xp },
    };

    public static void RestoreProtoOffer(ProtoMerchantOffer mo, OrderedMap ht)
    {
        mo.id = QXUtil.GetOrDefault(ht, "id", "");
        mo.orderId = QXUtil.GetOrDefault(ht, "orderId", "");
        mo.items = [new MerchantOfferItem { itemId = QXUtil.GetOrDefault(ht, "itemId", ""), amount = QXUtil.GetOrDefault(ht, "amount", 0) }];
        mo.coinPrice = QXUtil.GetOrDefault(ht, "price", 0);
        mo.state = QXUtil.GetOrDefault(ht, "state", "");
        mo.dismissTime = QXUtil.GetOrDefault(ht, "dismissTime", 0L);
        mo.EndWrongWait();
        mo.index = QXUtil.GetOrDefault(ht, "index", 0);
        mo.xp = QXUtil.GetOrDefault(ht, "xp", 0);
    }

    private static BlobSaveList Log(List<OrderedMap> sales) => new(sales.Select(static sale => new BlobSaveDictionary
    {
        { "item", QXUtil.GetOrDefault(sale, "item", "") },
        { "amount", QXUtil.GetOrDefault(sale, "amount", 1) },
        { "time", QXUtil.GetOrDefault(sale, "time", 0L) },
    }).GetEnumerator());
}
