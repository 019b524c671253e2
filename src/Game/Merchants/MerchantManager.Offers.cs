namespace Shopvane;

/// <summary>
/// Offers for merchants who keep none themselves: goods of the workshops on their list, each only once. No merchant uses these yet: what order board, barge,
/// vintner and events ask for is chosen in <see cref="MerchantMangerComponent"/>.
/// </summary>
public partial class MerchantManager
{
    /// <summary>Makes a merchant's first offers, in place of any others.</summary>
    public List<ProtoMerchantOffer> GetInitialOffers(string merchantId)
    {
        _merchantOffers[merchantId] = [];
        Fill(merchantId, newOnly: false);
        return _merchantOffers[merchantId];
    }

    /// <summary>A merchant's offers. Goods that no longer exist are replaced first. Null for a merchant without offers.</summary>
    public List<ProtoMerchantOffer>? GetOffers(string merchantId)
    {
        var offers = _merchantOffers.GetValueOrDefault(merchantId);
        for (var i = 0; i < offers?.Count; i++)
            if (ItemManager.Instance?.GetItem(offers[i].itemId) is null && GetNewOffer(merchantId, -1) is { } offer)
                Put(merchantId, i, offer);
        return offers;
    }

    /// <summary>Replaces an offer that was sold.</summary>
    public ProtoMerchantOffer NewOffer(string merchantId, int index) => Put(merchantId, index, GetNewOffer(merchantId, index)!);

    /// <summary>Replaces an offer that the player sent away. The new one has to wait.</summary>
    public ProtoMerchantOffer DismissOffer(string merchantId, int index)
    {
        var offer = GetNewOffer(merchantId, index)!;
        (offer.state, offer.dismissTime) = ("wait", WQTime.CurrentUnix());
        return Put(merchantId, index, offer);
    }

    /// <summary>Adds an offer; null when the merchant already asks for everything.</summary>
    public ProtoMerchantOffer? AddOffer(string merchantId)
    {
        if (GetNewOffer(merchantId, -1) is not { } offer)
            return null;
        offer.index = _merchantOffers[merchantId].Count;
        _merchantOffers[merchantId].Add(offer);
        return offer;
    }

    /// <summary>Finds an offer for goods that aren't on the list yet or, if there are none, repeats the old one with another amount.</summary>
    /// <param name="merchantId">The merchant whose list it is for.</param>
    /// <param name="oldOfferIndex">The position of the offer to replace; -1 for none, and then there may be no new one.</param>
    public ProtoMerchantOffer? GetNewOffer(string merchantId, int oldOfferIndex)
    {
        var offers = _merchantOffers[merchantId];
        return BuildOfferPool(merchantId, newOnly: false).Find(offer => !offers.Exists(other => other.itemId == offer.itemId))
               ?? MerchantMangerComponent.Repeat(oldOfferIndex < 0 ? null : offers[oldOfferIndex], canBeOfMany: false);
    }

    /// <summary>Tops up a merchant's list with goods that became available at the player's level.</summary>
    public void RefreshForNewlyUnlockedOffers(string merchantId)
    {
        if (GetOffers(merchantId) is not null)
            Fill(merchantId, newOnly: true);
    }

    /// <summary>For testing: the merchant asks for this item, and drops his first offer.</summary>
    public void DebugAddItemToOfferPool(string merchantId, string itemId)
    {
        if (_merchantOffers.GetValueOrDefault(merchantId) is not { } offers || ItemManager.Instance?.GetItem(itemId) is not { } item
            || BuildSingleOffer(item, 1, item.source1 ?? "") is not { amount: >= 1 } offer)
            return;
        offer.index = 0;
        if (offers.Count > 0)
        {
            offer.index = offers[0].index;
            offers.RemoveAt(0);
        }
        offers.Add(offer);
    }

    private void Fill(string merchantId, bool newOnly)
    {
        var offers = _merchantOffers[merchantId];
        foreach (var offer in BuildOfferPool(merchantId, newOnly))
            if (offers.Count < GetMerchant(merchantId)!.minOffers && !offers.Exists(other => other.itemId == offer.itemId))
            {
                offer.index = offers.Count;
                offers.Add(offer);
            }
        WQGameManager.RequestSaveUserBlob();
    }

    private ProtoMerchantOffer Put(string merchantId, int index, ProtoMerchantOffer offer)
    {
        offer.index = index;
        UpdateOfferData(merchantId, index, offer);
        return offer;
    }

    private List<ProtoMerchantOffer> BuildOfferPool(string merchantId, bool newOnly)
    {
        var level = WQLevelManager.CurLevel;
        var pool = new List<ProtoMerchantOffer>();
        foreach (var source in GetMerchant(merchantId)?.sources ?? [])
            if (WQProtoDatabase.GetDataByTypeAndId<ProtoWorkshop>(source.itemId) is { } workshop && workshop.levelUnlock <= level)
                foreach (var id in workshop.crafts())
                    if (ItemManager.Instance!.GetItem(id) is { } item && item.IsWantedAt(level)
                        && (item.levelUnlock == level || !newOnly || workshop.levelUnlock == level))
                        pool.Add(BuildSingleOffer(item, source.chance, workshop.id));
        return MerchantMangerComponent.SortByChance([.. pool.Where(static offer => offer.amount > 0).DistinctBy(static offer => offer.itemId)]);
    }

    /// <summary>Makes an offer for an item. It comes half as often if the player doesn't have the workshop.</summary>
    private static ProtoMerchantOffer BuildSingleOffer(ProtoInventoryItem item, float chance, string workshopId)
    {
        var levels = Math.Max(-1, WQLevelManager.CurLevel - item.levelUnlock);
        var amount = MerchantStackSize.Find(item.difficulty) is { } row && levels >= 0
            ? MerchantStackSize.Draw(row, levels, InventoryHelper.CountOf(item.id), isCapped: false)
            : -1;
        return new ProtoMerchantOffer
        {
            items = [new MerchantOfferItem { itemId = item.id, amount = amount }],
            protoItem = item,
            chances = WQEntitiesManager.GetWorldEntitiesByProtoId(workshopId).Count > 0 ? chance : chance * 0.5f,
            coinPrice = item.offerPrice * amount,
            xp = item.offerXp,
        };
    }
}
