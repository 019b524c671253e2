namespace Shopvane;

public partial class MerchantMangerComponent
{
    public virtual BlobSaveDictionary? GetBlobDataToSave()
    {
        var offers = new BlobSaveDictionary();
        for (var i = 0; i < _merchantOffers.Count; i++)
            offers.Add($"{i}", GetSaveDataForProtoOffer(_merchantOffers[i]));
        return new BlobSaveDictionary { { "offers", offers }, { "taken", string.Join(',', taken) } };
    }

    public virtual void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        foreach (var saved in QXUtil.GetDictionary(membersAndValues, "offers")?.Values.OfType<OrderedMap>() ?? [])
        {
            var offer = new ProtoMerchantOffer();
            RestoreProtoOffer(offer, saved);
            _merchantOffers.Add(offer);
        }
        taken.Clear();
        taken.AddRange(QXUtil.GetOrDefault(membersAndValues, "taken", "").Split(',', StringSplitOptions.RemoveEmptyEntries).Take(MostTaken));
    }

    public static BlobSaveDictionary GetSaveDataForProtoOffer(ProtoMerchantOffer mo)
    {
        var items = new BlobSaveDictionary();
        foreach (var line in mo.items ?? [])
            items.Add(line.itemId, line.amount);
        return new BlobSaveDictionary
        {
            { "id", mo.id },
            { "orderId", mo.orderId },
            { "items", items },
            { "price", mo.coinPrice },
            { "state", mo.state },
            { "dismissTime", mo.dismissTime },
            { "since", mo.since },
            { "index", mo.index },
            { "xp", mo.xp },
            { "sourceId", mo.sourceId },
            { "sourceType", (int)mo.sourceType },
            { "bonus", mo.bonus },
            { "xpBonus", mo.xpBonus },
            { "points", mo.points },
        };
    }

    public static void RestoreProtoOffer(ProtoMerchantOffer mo, OrderedMap ht)
    {
        mo.id = QXUtil.GetOrDefault(ht, "id", "");
        mo.orderId = QXUtil.GetOrDefault(ht, "orderId", "");
        // Older saves had one good for each offer.
        mo.items = ht.ContainsKey("items")
            ? [.. (QXUtil.GetDictionary(ht, "items") ?? []).Keys.Select(item => Line(item, QXUtil.GetOrDefault(QXUtil.GetDictionary(ht, "items")!, item, 0)))]
            : [Line(QXUtil.GetOrDefault(ht, "itemId", ""), QXUtil.GetOrDefault(ht, "amount", 0))];
        mo.protoItem = Items?.GetItem(mo.itemId);
        mo.coinPrice = QXUtil.GetOrDefault(ht, "price", 0);
        mo.state = QXUtil.GetOrDefault(ht, "state", "");
        mo.dismissTime = QXUtil.GetOrDefault(ht, "dismissTime", 0L);
        mo.EndWrongWait();
        mo.since = QXUtil.GetOrDefault(ht, "since", 0L);
        mo.index = QXUtil.GetOrDefault(ht, "index", 0);
        mo.xp = QXUtil.GetOrDefault(ht, "xp", 0);
        mo.sourceId = QXUtil.GetOrDefault(ht, "sourceId", "");
        mo.sourceType = (MerchantManager.SourceType)QXUtil.GetOrDefault(ht, "sourceType", 0);
        mo.bonus = QXUtil.GetOrDefault(ht, "bonus", 0);
        mo.xpBonus = QXUtil.GetOrDefault(ht, "xpBonus", 0);
        mo.points = QXUtil.GetOrDefault(ht, "points", 0);

        static MerchantOfferItem Line(string item, int amount) => new() { itemId = item, amount = amount };
    }
}
