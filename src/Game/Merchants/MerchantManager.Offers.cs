namespace Shopvane;

/// <summary>Offers for a merchant who keeps none himself: goods of the workshops on his list, and none of them twice.</summary>
public partial class MerchantManager
{
    /// <summary>His first offers, in place of any others.</summary>
    public List<ProtoMerchantOffer> GetInitialOffers(string merchantId)
    {
        _merchantOffers[merchantId] = [];
        Fill(merchantId, false);
        return _merchantOffers[merchantId];
    }

    /// <summary>After goods that no longer exist are replaced. Null for who has no list.</summary>
    public List<ProtoMerchantOffer>? GetOffers(string merchantId)
    {
        var offers = _merchantOffers.GetValueOrDefault(merchantId);
        for (var i = 0; i < offers?.Count; i++)
            if (ItemManager.Instance?.GetItem(offers[i].itemId) is null && GetNewOffer(merchantId, -1) is { } offer)
                Put(merchantId, i, offer);
        return offers;
    }

    /// <summary>What follows on an offer that was sold.</summary>
    public ProtoMerchantOffer NewOffer(string merchantId, int index) => Put(merchantId, index, GetNewOffer(merchantId, index)!);

    /// <summary>What follows on an offer that the player sent away. It lets one wait.</summary>
    public ProtoMerchantOffer DismissOffer(string merchantId, int index)
    {
        var offer = GetNewOffer(merchantId, index)!;
        (offer.state, offer.dismissTime) = ("wait", WQTime.CurrentUnix());
        return Put(merchantId, index, offer);
    }

    /// <summary>One more; null when he asks for everything already.</summary>
    public ProtoMerchantOffer? AddOffer(string merchantId)
    {
        if (GetNewOffer(merchantId, -1) is not { } offer)
            return null;
        offer.index = _merchantOffers[merchantId].Count;
        _merchantOffers[merchantId].Add(offer);
        return offer;
    }

    /// <summary>Something else than the old offer, or that again with another amount.</summary>
    /// <param name="merchantId">Whose list it is for.</param>
    /// <param name="oldOfferIndex">The place to be filled; -1 for none, and then there may be no offer.</param>
    public ProtoMerchantOffer? GetNewOffer(string merchantId, int oldOfferIndex)
    {
        var offers = _merchantOffers[merchantId];
        return BuildOfferPool(merchantId, false).Find(offer => !offers.Exists(other => other.itemId == offer.itemId))
               ?? MerchantMangerComponent.Repeat(oldOfferIndex < 0 ? null : offers[oldOfferIndex], canBeOfMany: false);
    }

    /// <summary>Tops the list up with what opened at the player's level.</summary>
    public void RefreshForNewlyUnlockedOffers(string merchantId)
    {
        if (GetOffers(merchantId) is not null)
            Fill(merchantId, true);
    }

    /// <summary>For trying out: he asks for this, and for his first wish no longer.</summary>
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

    /// <summary>Who has no such workshop is asked half as often.</summary>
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
