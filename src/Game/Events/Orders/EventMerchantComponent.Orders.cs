namespace Shopvane;

public partial class EventMerchantComponent
{
    private const int Minute = 60;

    public override ProtoMerchantOffer? GetNewOffer(int oldOfferIndex, bool isDismiss)
    {
        var offer = base.GetNewOffer(oldOfferIndex, isDismiss);
        // If there is no other, it can be the old one with another amount.
        if (offer is not null)
            (offer.points, offer.state, offer.dismissTime) = (PointsOf(offer), "", 0);
        return offer;
    }

    public override void RefreshOffers()
    {
        if (!IsOpen || _merchantData is not { } merchant)
            return;
        var before = _merchantOffers.Count;
        for (var missing = merchant.maxOffers - before; missing > 0; missing--)
            if (GetNewOffer(-1, isDismiss: false) is { } offer)
                _merchantOffers.Add(offer);
        // A saved game may have had more places.
        while (_merchantOffers.Count > merchant.maxOffers)
            _merchantOffers.RemoveAt(Rng.Range(0, _merchantOffers.Count - 1));
        if (_merchantOffers.Count == before)
            return;
        foreach (var (i, offer) in _merchantOffers.Index())
            offer.index = i;
        UpdateOfferData();
    }

    /// <summary>Builds orders whose size suits the player's points, the barn, and a few hours of work. If there are none, builds smaller ones.</summary>
    protected override List<ProtoMerchantOffer> BuildOfferPool(bool sort)
    {
        var pool = new List<ProtoMerchantOffer>();
        var usual = Math.Min(TotalPoints / Math.Max(1, Tuning("EventPointsToVMedianRatio")), Tuning("MedianLimit"));
        var half = usual / (float)Math.Max(1, Tuning("VRangeToVMedianRatio")) * 0.5f;
        var (low, high) = (MathF.Max(Tuning("SmallestOrderEPMin"), usual - half), MathF.Max(Tuning("SmallestOrderEPMax"), usual + half));
        for (var wish = Rng.Range(MathF.Min(low, high), high); wish > 1f && pool.Count == 0; wish *= Math.Min(99, Tuning("TargetRetryPercent")) / 100f)
            foreach (var source in _merchantData?.sources ?? [])
                if (Build(source, (int)MathF.Ceiling(wish / Math.Max(1, source.points))) is { } offer)
                    pool.Add(offer);
        return sort ? SortOfferPool(pool) : pool;
    }

    protected override List<ProtoMerchantOffer> SortOfferPool(List<ProtoMerchantOffer> offerPool)
    {
        foreach (var offer in offerPool)
            offer.chances *= Rng.Value;
        return [.. offerPool.OrderByDescending(static offer => offer.chances)];
    }

    protected override bool ValidateOffer(ProtoMerchantOffer offer) => !_merchantOffers.Exists(other => other.itemId == offer.itemId);

    /// <summary>Seconds for which an order stays: longer for goods that take long to make.</summary>
    private static int DurationOf(ProtoMerchantOffer offer)
    {
        var work = offer.amount * (Items?.GetItem(offer.itemId)?.creationTimeFromScratchSeconds ?? 0) * (1f + Tuning("ExtraTimePercentage") / 100f);
        return (int)Math.Clamp(MathF.Round(work), Tuning("MinStackTimeToComplete") * Minute, Tuning("FinalTimeCap") * Minute);
    }

    private static int Tuning(string name) => TuningManager.GetDynamicTuningValue("EventOffer_" + name);

    private ProtoMerchantOffer? Build(ProtoMerchantSource source, int amount)
    {
        var shareOfBarn = Tuning("BarnCapPercent") / 100f * FarmStorageManager.CurrentItemLimit(FarmStorageType.Barn);
        var most = Math.Min(Tuning("MaxStackCap"), (int)MathF.Round(shareOfBarn));
        if (Items?.GetItem(source.itemId!) is not { } item || !item.IsWantedAt(WQLevelManager.CurLevel))
            return null;
        // If all sources fail these checks, the caller tries again with smaller orders.
        if (IsItemInOffers(item.id!))
            return null;
        if (amount > most || amount * item.timeMinutes() > Tuning("MaxStackTimeToComplete"))
            return null;
        if (TotalPoints < source.minPoints || source.maxPoints > 0 && TotalPoints > source.maxPoints)
            return null;
        if (_merchantData!.checkCraftingAbility && !item.CanCraft())
            return null;
        var offer = BuildSingleOffer(item, source);
        offer.amount = amount;
        offer.coinPrice = item.offerPrice * amount;
        offer.bonus = (int)MathF.Round((_merchantData.goldBonusMultiplier - 1f) * offer.coinPrice);
        return offer;
    }

    private int PointsOf(ProtoMerchantOffer offer) => _merchantData?.sources?.FirstOrDefault(source => source.itemId == offer.itemId) is { } source
        ? (int)MathF.Round(offer.amount * source.points * (source.pointMultiplier > 0 ? source.pointMultiplier / 100f : 1f))
        : offer.points;

    /// <summary>Replaces orders that have run out, whether or not anybody looks.</summary>
    private void FollowOrders()
    {
        if (!IsOpen)
        {
            if (_merchantOffers.Count == 0)
                return;
            _merchantOffers.Clear();
            UpdateOfferData();
            return;
        }
        var now = WQTime.CurrentUnix();
        for (var i = 0; i < _merchantOffers.Count; i++)
        {
            var offer = _merchantOffers[i];
            if (offer.state == "wait")
            {
                if (now < offer.dismissTime + GetWaitSeconds())
                    continue;
                (offer.state, offer.dismissTime) = ("", 0);
            }
            // If the clock was set back, an order stays no longer than a new one.
            if (offer.dismissTime == 0 || offer.dismissTime > now + DurationOf(offer))
                offer.dismissTime = now + DurationOf(offer);
            else if (now > offer.dismissTime)
                NewOffer(i);
        }
    }
}
