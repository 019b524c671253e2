/*
 * Turns the manager's offers, troll orders and two sales logs into one saved dictionary, and reads
 * them back. GetBlobDataToSave writes each merchant's data under the merchant's id plus a suffix,
 * and RestoreFromBlobData looks for the same keys. Both directions pass each offer through
 * Exchange, so its field list is kept in one place.
 */
namespace Shopvane;

public partial class MerchantManager
{
    /// <summary>
    /// Part of the saved key, so changing it would leave the offers in existing saves unread.
    /// </summary>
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
        // Goes by the merchants' records, not by the saved keys, so offers saved for a merchant
        // who has no record are skipped. A merchant without a saved list keeps the present one,
        // whereas a missing sales log becomes empty.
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
    public static BlobSaveDictionary GetSaveDataForProtoOffer(ProtoMerchantOffer mo) => SavedFields.Write(fields => Exchange(mo, fields));

    public static void RestoreProtoOffer(ProtoMerchantOffer mo, OrderedMap ht)
    {
        Exchange(mo, new SavedFields(ht));
        // Has to follow Exchange, as it works on the state that was just restored.
        mo.EndWrongWait();
    }

    /// <summary>
    /// A field added here is both saved and restored; renaming a key loses that value from older
    /// saves.
    /// </summary>
    private static void Exchange(ProtoMerchantOffer offer, SavedFields fields)
    {
        offer.id = fields.Value("id", offer.id!);
        offer.orderId = fields.Value("orderId", offer.orderId!);
        offer.itemId = fields.Value("itemId", offer.itemId);
        offer.amount = fields.Value("amount", offer.amount);
        offer.coinPrice = fields.Value("price", offer.coinPrice);
        offer.state = fields.Value("state", offer.state);
        offer.dismissTime = fields.Value("dismissTime", offer.dismissTime);
        offer.index = fields.Value("index", offer.index);
        offer.xp = fields.Value("xp", offer.xp);
    }

    /// <summary>
    /// Copies sales as they are, without dropping old ones; WithSale does that at the next sale. An
    /// entry without an amount is written as 1, which is also how Count reads it.
    /// </summary>
    private static BlobSaveList Log(List<OrderedMap> sales) => new(sales.Select(static sale => new BlobSaveDictionary
    {
        { "item", QXUtil.GetOrDefault(sale, "item", "") },
        { "amount", QXUtil.GetOrDefault(sale, "amount", 1) },
        { "time", QXUtil.GetOrDefault(sale, "time", 0L) },
    }).GetEnumerator());
}
