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

    public static BlobSaveDictionary GetSaveDataForProtoOffer(ProtoMerchantOffer mo) => SavedFields.Write(fields => Exchange(mo, fields));

    public static void RestoreProtoOffer(ProtoMerchantOffer mo, OrderedMap ht)
    {
        Exchange(mo, new SavedFields(ht));
        // Older saves had one good for each offer.
        if (!ht.ContainsKey("items"))
            mo.items = [new MerchantOfferItem { itemId = QXUtil.GetOrDefault(ht, "itemId", ""), amount = QXUtil.GetOrDefault(ht, "amount", 0) }];
        mo.protoItem = Items?.GetItem(mo.itemId);
        mo.EndWrongWait();
    }

    private static void Exchange(ProtoMerchantOffer offer, SavedFields fields)
    {
        offer.id = fields.Value("id", offer.id!);
        offer.orderId = fields.Value("orderId", offer.orderId!);
        var goods = fields.Counts("items", new((offer.items ?? []).Select(static line => KeyValuePair.Create(line.itemId, line.amount))));
        if (fields.IsReading)
            offer.items = [.. goods.Select(static line => new MerchantOfferItem { itemId = line.Key, amount = line.Value })];
        offer.coinPrice = fields.Value("price", offer.coinPrice);
        offer.state = fields.Value("state", offer.state);
        offer.dismissTime = fields.Value("dismissTime", offer.dismissTime);
        offer.since = fields.Value("since", offer.since);
        offer.index = fields.Value("index", offer.index);
        offer.xp = fields.Value("xp", offer.xp);
        offer.sourceId = fields.Value("sourceId", offer.sourceId);
        offer.sourceType = (MerchantManager.SourceType)fields.Value("sourceType", (int)offer.sourceType);
        offer.bonus = fields.Value("bonus", offer.bonus);
        offer.xpBonus = fields.Value("xpBonus", offer.xpBonus);
        offer.points = fields.Value("points", offer.points);
    }
}
