using System.Diagnostics.CodeAnalysis;

namespace Shopvane;

public partial class MerchantMangerComponent
{
    /// <summary>How many of the newest goods are asked for twice as often.</summary>
    private const int NewestGoods = 5;

    // A player who holds this many of a good is asked for about as many, up to the second number.
    private const int ManyHeld = 10, MostOfMany = 12;

    /// <summary>How many to ask for if the player holds many of a good; otherwise -1.</summary>
    public static int getNewitemcount(string itemid) =>
        InventoryHelper.CountOf(itemid) is >= ManyHeld and var held ? Math.Min(MostOfMany, Rng.Range(held / 2, held)) : -1;

    /// <summary>Sorts offers by their chances and at random. The newest goods are more likely to come first.</summary>
    public static List<ProtoMerchantOffer> SortByChance(List<ProtoMerchantOffer> offerPool)
    {
        var newestFirst = offerPool.OrderByDescending(static offer => offer.protoItem?.levelUnlock ?? 0).ToList();
        for (var i = 0; i < newestFirst.Count; i++)
            newestFirst[i].chances *= (i < NewestGoods ? 2f : 1f) * Rng.Value;
        return [.. newestFirst.OrderByDescending(static offer => offer.chances)];
    }

    /// <param name="oldOfferIndex">The position of the offer to replace; -1 for none, and then there may be no new one.</param>
    /// <param name="isDismiss">Whether the player sent the old offer away.</param>
    public virtual ProtoMerchantOffer? GetNewOffer(int oldOfferIndex, bool isDismiss)
    {
        var pool = BuildOfferPool(sort: true);
        var old = TakeOld(oldOfferIndex);
        if (pool.FindIndex(offer => offer.id == (old?.id ?? "")) is >= 0 and var same)
            pool.RemoveAt(same);
        if (EnsureInventoryOffer(pool) is { } wanted && ValidateOffer(wanted))
            return wanted;
        return pool.Find(offer => ValidateOffer(offer) && (old is null || offer.id != old.id)) ?? Repeat(old, canBeOfMany: false);
    }

    /// <summary>Repeats the old offer with one more or less, if there is no other.</summary>
    /// <param name="canBeOfMany">Whether the amount may follow what the player holds.</param>
    [return: NotNullIfNotNull(nameof(old))]
    public static ProtoMerchantOffer? Repeat(ProtoMerchantOffer? old, bool canBeOfMany)
    {
        if (old is null)
            return null;
        var amount = Math.Max(1, old.amount);
        var unit = old.coinPrice / amount;
        if (ExperimentManager.GetExperimentVariant("shopm_ftue_repeatorder") == 0 || FTUEManager.IsFTUEComplete())
        {
            amount = amount == 1 ? 2 : amount + (Rng.Range(0, 2) == 0 ? 1 : -1);
            if (canBeOfMany && getNewitemcount(old.itemId) is > 0 and var ofMany)
                amount = ofMany;
        }
        old.amount = amount;
        old.coinPrice = unit * amount;
        // It has just come, whatever hung there before.
        old.since = 0;
        return old;
    }

    /// <summary>An offer for each good that the merchant could ask for now.</summary>
    protected virtual List<ProtoMerchantOffer> BuildOfferPool(bool sort)
    {
        var pool = OffersFor(GetMerchant("")?.checkCraftingAbility == true);
        return sort ? SortOfferPool(pool) : pool;
    }

    /// <param name="mustBeMade">Whether to leave out goods that the farm can't make now.</param>
    protected List<ProtoMerchantOffer> OffersFor(bool mustBeMade) =>
    [
        .. (GetMerchant("")?.sources ?? [])
            .Select(source => BuildOffer(source, mustBeMade))
            .OfType<ProtoMerchantOffer>()
            .Where(static offer => offer.amount > 0),
    ];

    /// <summary>Whether the merchant may ask for an item at the player's level.</summary>
    protected virtual bool IsWanted(ProtoInventoryItem item) => item.IsWantedAt(WQLevelManager.CurLevel);

    protected virtual ProtoMerchantOffer BuildSingleOffer(ProtoInventoryItem item, ProtoMerchantSource source)
    {
        var amount = CalculateOfferAmount(item);
        return WithBonus(new ProtoMerchantOffer
        {
            id = item.id,
            items = [new MerchantOfferItem { itemId = item.id, amount = amount }],
            chances = source.chance,
            protoItem = item,
            sourceId = item.isBasic ? BASIC : item.source1 ?? "",
            coinPrice = item.offerPrice * amount,
            xp = item.offerXp,
        });
    }

    protected ProtoMerchantOffer BuildBundleOffer(ProtoInventoryBundle bundle, int chance)
    {
        MerchantOfferItem[] lines = [.. (bundle.items ?? []).Select(static line => new MerchantOfferItem { itemId = line.Key, amount = line.Value })];
        var known = lines.Select(static line => (Item: Items?.GetItem(line.itemId), line.amount)).Where(static line => line.Item is not null).ToList();
        return WithBonus(new ProtoMerchantOffer
        {
            id = bundle.id,
            items = lines,
            chances = chance,
            sourceType = MerchantManager.SourceType.bundle,
            protoItem = known.Count > 0 ? known[0].Item : null,
            coinPrice = known.Sum(static line => line.Item!.offerPrice * line.amount),
            xp = known.Sum(static line => line.Item!.offerXp),
        });
    }

    /// <summary>
    /// How many of a good the merchant wants: more at higher levels, and close to what the player holds. -1 for a good that isn't available yet.
    /// </summary>
    protected static int CalculateOfferAmount(ProtoInventoryItem item)
    {
        var levels = WQLevelManager.CurLevel - item.levelUnlock;
        if (levels < 0)
            return -1;
        if (getNewitemcount(item.id) is > 0 and var ofMany)
            return ofMany;
        return MerchantStackSize.Find(item.difficulty) is { } row ? MerchantStackSize.Draw(row, levels, InventoryHelper.CountOf(item.id), isCapped: true) : -1;
    }

    protected static bool canShowItem(ProtoInventoryBundle bundle) =>
        (bundle.items ?? []).All(static line => Items?.GetItem(line.Key) is { } item && item.levelUnlock <= WQLevelManager.CurLevel);

    protected virtual List<ProtoMerchantOffer> SortOfferPool(List<ProtoMerchantOffer> offerPool) => SortByChance(offerPool);

    /// <summary>An offer that comes before all others, if any.</summary>
    protected virtual ProtoMerchantOffer? EnsureInventoryOffer(List<ProtoMerchantOffer> offers) => null;

    /// <summary>Whether an offer may stand beside the present ones. A merchant who doesn't override this repeats the old offer.</summary>
    protected virtual bool ValidateOffer(ProtoMerchantOffer offer) => false;

    /// <summary>Takes an offer off the list. A blank one stays in its place, which counts for nothing while the next one is chosen.</summary>
    protected ProtoMerchantOffer? TakeOld(int index)
    {
        if (index == -1)
            return null;
        var old = _merchantOffers[index];
        _merchantOffers[index] = new ProtoMerchantOffer();
        return old;
    }

    private ProtoMerchantOffer? BuildOffer(ProtoMerchantSource source, bool mustBeMade)
    {
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(source.itemId) is { } item)
            return IsWanted(item) && (!mustBeMade || item.CanCraft()) ? BuildSingleOffer(item, source) : null;
        return WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryBundle>(source.itemId) is { } bundle && canShowItem(bundle)
            ? BuildBundleOffer(bundle, source.chance)
            : null;
    }

    private ProtoMerchantOffer WithBonus(ProtoMerchantOffer offer)
    {
        offer.bonus = (int)MathF.Round(((_merchantData?.goldBonusMultiplier ?? 1f) - 1f) * offer.coinPrice);
        offer.xpBonus = (int)MathF.Round(((_merchantData?.xpBonusMultiplier ?? 1f) - 1f) * offer.xp);
        return offer;
    }
}
