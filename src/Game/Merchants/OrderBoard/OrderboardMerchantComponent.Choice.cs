namespace Shopvane;

public partial class OrderboardMerchantComponent
{
    /// <summary>How many orders may ask for rare goods at once, and how many from one workshop it takes until all others clearly go first.</summary>
    private const int MostRare = 2, ManyOfOneSource = 3;

    private const int HardestGoods = 5;

    /// <summary>
    /// First comes a simple order for what the player holds. Otherwise the new order is drawn by weight, of the
    /// same kind as the old one and for goods that can be made. Only one order at a time may ask for others.
    /// </summary>
    public override ProtoMerchantOffer? GetNewOffer(int oldOfferIndex, bool isDismiss)
    {
        var old = TakeOld(oldOfferIndex);
        var pool = BuildOfferPool(sort: false);
        // The player may have sent away what a quest waits for. It comes back with the next order.
        var fitting = pool.FindAll(offer => offer.id != old?.id && (old is null || IsBasic(old) == IsBasic(offer)) && ValidateOffer(offer));
        if (fitting.Find(offer => IsForQuest(offer.itemId)) is { } needed)
            return needed;
        if (EnsureInventoryOffer(pool.FindAll(offer => offer.itemId != (old?.id ?? ""))) is { } simple && ValidateOffer(simple))
            return simple;

        var hasEnoughRare = HasEnoughRare();
        // Below 0 an order can't come at all; at 0 only in place of one that the player has dismissed, if nothing else is left.
        foreach (var offer in pool)
            if (old is not null && (IsBasic(old) != IsBasic(offer) || offer.id == old.id) || !ValidateOffer(offer))
                offer.chances = -1f;
            else
                offer.chances = hasEnoughRare && TrueRare(offer.protoItem) ? 0f : offer.chances * GetDifficulty(offer);

        var mustBeMakeable = _merchantOffers.Exists(offer => !IsBasic(offer) && offer.id != old?.id && !CanMake(offer));
        var candidates = pool.FindAll(offer => offer.chances > 0f && (!mustBeMakeable || IsBasic(offer) || CanMake(offer)));
        // Otherwise what the workshops have made might lie in the barn for ever.
        if (!_merchantOffers.Exists(IsMadeAndHeld) && candidates.FindAll(IsMadeAndHeld) is { Count: > 0 } held)
            candidates = held;
        if (candidates.Count > 0)
            return PickRandomOfferFromList(candidates);
        if (isDismiss && pool.FindAll(static offer => offer.chances >= 0f) is { Count: > 0 } rest)
            return rest[Rng.Range(0, rest.Count - 1)];
        return Repeat(old, canBeOfMany: true);
    }

    /// <summary>A simple order. It asks for goods in stock, unless two of the board's simple orders do so already.</summary>
    protected override ProtoMerchantOffer? EnsureInventoryOffer(List<ProtoMerchantOffer> offers)
    {
        var simple = offers.FindAll(offer => IsBasic(offer) && ValidateOffer(offer));
        if (_merchantOffers.Count(static offer => IsBasic(offer) && IsHeld(offer)) <= 1 && simple.FindAll(IsHeld) is { Count: > 0 } held)
            simple = held;
        return simple.Count > 0 ? PickRandomOfferFromList(simple) : null;
    }

    /// <summary>Whether the board has room for an order: no good comes twice, and neither simple orders nor a single source may have too many.</summary>
    protected override bool ValidateOffer(ProtoMerchantOffer offer)
    {
        if (IsBasic(offer))
        {
            if (BasicCount >= numBasicItems)
                return false;
        }
        else if (_sourceLimits.Find(limit => limit.sourceId == offer.sourceId) is { } limit
                 && _merchantOffers.Count(other => other.sourceId == offer.sourceId) >= limit.amount)
        {
            return false;
        }
        return !_merchantOffers.Exists(other => other.id == offer.id);
    }

    protected override List<ProtoMerchantOffer> SortOfferPool(List<ProtoMerchantOffer> offerPool)
    {
        var hasEnoughRare = HasEnoughRare();
        // Below 0 an order can't come at all; at 0 only in place of one that the player has dismissed, if nothing else is left.
        foreach (var offer in offerPool)
            offer.chances = offer.chances * Rng.Value * GetDifficulty(offer) * (hasEnoughRare && TrueRare(offer.protoItem) ? 0f : 1f);
        return [.. offerPool.OrderByDescending(static offer => offer.chances)];
    }

    private static bool IsHeld(ProtoMerchantOffer offer) => InventoryHelper.CountOf(offer.itemId) > 0;

    private static bool IsMadeAndHeld(ProtoMerchantOffer offer) => !IsBasic(offer) && IsHeld(offer);

    private static bool CanMake(ProtoMerchantOffer offer) => Items?.CanMakeItem(offer.itemId) != false;

    private static ProtoMerchantOffer PickRandomOfferFromList(List<ProtoMerchantOffer> offers) =>
        Weighted.Pick(offers, static offer => offer.chances) ?? offers[0];

    private bool HasEnoughRare() => _merchantOffers.Count(static offer => TrueRare(offer.protoItem)) >= MostRare;

    /// <summary>Whether a good is rare itself, or made of something rare.</summary>
    private static bool TrueRare(ProtoInventoryItem? item) => IsRare(item, []);

    private static bool IsRare(ProtoInventoryItem? item, HashSet<string> above)
    {
        // Nothing can be made of itself, so the search ends here.
        if (item is null || !above.Add(item.id))
            return false;
        var isRare = item.isRare || (item.purchaseCosts ?? []).Any(cost => IsRare(Items?.GetItem(cost.Key), above));
        above.Remove(item.id);
        return isRare;
    }

    /// <summary>The weight of an order, from 0 to 1: more for late and hard goods, and for workshops that have few orders.</summary>
    private float GetDifficulty(ProtoMerchantOffer offer)
    {
        var (unlock, sameSource, difficulty) = (0, 0, 0);
        foreach (var line in offer.items ?? [])
        {
            if (Items?.GetItem(line.itemId) is not { } item)
                continue;
            unlock = Math.Max(unlock, item.levelUnlock);
            sameSource += _merchantOffers.Count(other => other.protoItem?.source1 is { Length: > 0 } source && source == item.source1);
            difficulty += item.difficulty;
        }
        var late = Position(unlock, WQProtoDatabase.All<ProtoLevel>().Count());
        var few = 1f - Maths.Clamp01(sameSource / (float)ManyOfOneSource);
        var hard = Position(difficulty / (float)Math.Max(1, offer.items?.Length ?? 0), HardestGoods);
        return MathF.Min(1f, 0.5f * late + 0.35f * few + 0.15f * hard);

        static float Position(float value, int last) => last <= 1 ? 0f : Maths.Clamp01((value - 1f) / (last - 1f));
    }
}
