using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The goods at a neighbour's stall. They follow from the time, are replaced every few hours and sell out little by little.</summary>
/// <param name="isAtSea">Whether to show the neighbour's harbour instead of the stall.</param>
public sealed class NeighbourStall(Neighbour owner, bool isAtSea = false)
{
    private const int Hour = 3600, DrawsForAll = 64, DrawsForOne = 8;

    private static readonly PerRun<StallRules> rules = new(static () => Valley.Read<StallRules>("trade/stalls.json"));
    private static readonly PerRun<Dictionary<string, List<ProtoInventoryItem>>> goods = new(static () => WQProtoDatabase.All<ProtoInventoryItem>()
        .Where(static item => item is { maxSeafaringAmount: > 0, source1.Length: > 0 })
        .GroupBy(static item => item.source1!)
        .ToDictionary(static group => group.Key, static group => group.ToList()));

    public static StallRules Rules => rules.Value;

    /// <summary>The neighbour's row in the table. Neighbours without one share somebody else's.</summary>
    private StallRules.Stall Row =>
        Array.Find(Rules.Stalls, stall => stall.Seller == owner.Id) ?? Rules.Stalls[3 + (int)(owner.Id % (ulong)(Rules.Stalls.Length - 3))];

    private bool IsFriend => Valley.Friends.Contains(owner);

    private static StallRules.SellingRule Selling => Rules.Selling;

    /// <summary>How often the stall has been refilled.</summary>
    private long Filling => (Clock.UnixNow + (long)owner.Id * 977) / (Selling.RestockHours * Hour);

    public bool IsOpenAt(DateTime time) => Row.Open[0] <= time.Hour && time.Hour < Row.Open[1];

    public bool Likes(ProtoInventoryItem item) => owner.Buys.Contains(item.id) || Row.Buys.Any(kind => Rules.Kinds[kind].Contains(item.source1));

    public OrderedMap Describe() => new()
    {
        ["userId"] = $"{owner.Id}", ["name"] = owner.Name, ["face"] = owner.Face, ["level"] = owner.Level,
        ["friend"] = IsFriend, ["alliance"] = LocalStalls.Mates().Contains(owner),
        ["cells"] = Offers().Select(static object? (offer) => offer.Save()).ToList(),
    };

    public List<SeafarerOffer> Offers()
    {
        var level = WQLevelManager.CurLevel;
        var able = Row.Sells
            .SelectMany(kind => Rules.Kinds[kind])
            .SelectMany(static group => goods.Value.GetValueOrDefault(group) ?? [])
            .OrderBy(static item => item.id, StringComparer.Ordinal)
            .ToList();
        var here = able.FindAll(item => item.levelUnlock <= level);
        var soon = able.FindAll(item => item.levelUnlock > level && item.levelUnlock <= level + Selling.AheadOfLevel);
        var offers = new List<SeafarerOffer>();
        for (var index = 0; index < Row.Offers; index++)
            if (Make(index, Others(here), Others(soon)) is { } offer)
                offers.Add(offer);
        return offers;

        // No goods are offered twice.
        List<ProtoInventoryItem> Others(List<ProtoInventoryItem> all) => all.FindAll(item => !offers.Exists(offer => offer.itemId == item.id));
    }

    /// <summary>Rounds a price up to one that people would ask: 1,500 rather than 1,463.</summary>
    private static int RoundUp(float price)
    {
        var step = price switch { < 50f => 1, < 500f => 5, < 5000f => 50, _ => 500 };
        return (int)MathF.Ceiling(price / step) * step;
    }

    private SeafarerOffer? Make(int index, List<ProtoInventoryItem> here, List<ProtoInventoryItem> soon)
    {
        var pool = soon.Count > 0 && Draw(0) < Selling.AheadShare ? soon : here;
        if (pool.Count == 0)
            return null;
        var item = pool[Math.Min((int)(Draw(1) * pool.Count), pool.Count - 1)];
        var lot = Selling.LotByDifficulty[item.difficulty];
        var factor = MathF.Max(Selling.LeastPrice, Row.Price + (Draw(3) * 2f - 1f) * Selling.PriceSpread - (IsFriend ? Selling.FriendsDiscount : 0f));
        var hours = (float)((Clock.UnixNow + (long)owner.Id * 977) % (Selling.RestockHours * Hour)) / Hour;
        var offer = new SeafarerOffer
        {
            id = $"{(isAtSea ? "sea-" : "")}{owner.Id}-{Filling}-{index}", voyage = isAtSea ? 1 : 0, itemId = item.id,
            amount = lot[0] + (int)(Draw(2) * (lot[1] - lot[0] + 0.999f)), price = RoundUp(item.offerPrice * factor),
            seller = $"{owner.Id}", index = index,
        };
        var isSold = Draw(4) < Selling.SoldToOthersPerHour * hours || StallBook.Instance!.HasBought(offer.id);
        offer.status = isSold ? SeafarerOfferStatus.STATUS_SOLD : SeafarerOfferStatus.STATUS_SELLING;
        return offer;

        float Draw(int what)
        {
            var number = (ulong)((long)owner.Id * DrawsForAll + index * DrawsForOne + what);
            return Valley.Luck(number, (int)Filling, isAtSea ? LocalServices.Draw.Harbour : LocalServices.Draw.Stall);
        }
    }
}
