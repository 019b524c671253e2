namespace Shopvane;

/// <summary>The offers of a merchant who also buys several goods together, and pays his bonus only for those.</summary>
public class BundleMerchantComponent : MerchantMangerComponent
{
    public int maxSingleItems = 3, maxBundleItems = 2;

    public override void RefreshOffers()
    {
        var pool = BuildOfferPool(sort: true);
        var bundles = _merchantOffers.FindAll(IsBundle);
        var singles = _merchantOffers.FindAll(static offer => !IsBundle(offer));
        Level(bundles, maxBundleItems, () => GetNewBundleOffer(pool));
        Level(singles, maxSingleItems, () => GetNewOffer(-1, isDismiss: false));
        SortOffers();
        for (var i = 0; i < _merchantOffers.Count; i++)
            _merchantOffers[i].index = i;
    }

    /// <summary>The first offer for several goods together that isn't on the list yet.</summary>
    public ProtoMerchantOffer? GetNewBundleOffer(List<ProtoMerchantOffer> offers) =>
        offers.Find(offer => IsBundle(offer) && !_merchantOffers.Exists(other => other.id == offer.id));

    protected override ProtoMerchantOffer BuildSingleOffer(ProtoInventoryItem item, ProtoMerchantSource source)
    {
        var offer = base.BuildSingleOffer(item, source);
        (offer.bonus, offer.xpBonus) = (0, 0);
        return offer;
    }

    protected override bool ValidateOffer(ProtoMerchantOffer offer)
    {
        var (count, limit) = IsBundle(offer)
            ? (_merchantOffers.Count(IsBundle), maxBundleItems)
            : (_merchantOffers.Count(static other => other.index != -1 && !IsBundle(other)), maxSingleItems);
        return count < limit && !_merchantOffers.Exists(other => other.id == offer.id);
    }

    protected override void SortOffers()
    {
        var several = _merchantOffers.FindAll(static offer => offer.items is { Length: >= 2 });
        _merchantOffers.RemoveAll(static offer => offer.items is { Length: >= 2 });
        _merchantOffers.AddRange(several);
    }

    private static bool IsBundle(ProtoMerchantOffer offer) => offer.sourceType == MerchantManager.SourceType.bundle;

    /// <summary>Fills up the offers of one kind to their limit. If there are too many, some go at random, but never the last one.</summary>
    private void Level(List<ProtoMerchantOffer> present, int limit, Func<ProtoMerchantOffer?> next)
    {
        for (var missing = limit - present.Count; missing > 0; missing--)
            if (next() is { } offer && ValidateOffer(offer))
                _merchantOffers.Add(offer);
        for (var tooMany = present.Count - limit; tooMany > 0; tooMany--)
            _merchantOffers.Remove(present[Rng.Range(0, present.Count - 1)]);
    }
}
