using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>What the market remembers: the player's stall, and what the player has bought at others.</summary>
public sealed class StallBook : SavedComponent
{
    private const int MostBought = 200, Day = 86400;

    private readonly List<StallPlace> places = [];
    private List<string> bought = [];

    public static StallBook? Instance { get; private set; }

    private static StallRules Rules => NeighbourStall.Rules;

    public override void Attached() => Instance = this;

    public bool HasBought(string offer) => bought.Contains(offer);

    public void NoteBought(string offer)
    {
        bought = [.. bought.Append(offer).TakeLast(MostBought)];
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>The stall as it is now: whoever had time meanwhile has bought.</summary>
    public IReadOnlyList<StallPlace> Places()
    {
        while (places.Count < Rules.Places.Open + Rules.Places.ToRent)
            places.Add(new StallPlace { index = places.Count, status = places.Count < Rules.Places.Open ? SeafarerOfferStatus.STATUS_AVALIABLE : SeafarerOfferStatus.STATUS_DELETED });
        foreach (var place in places)
        {
            if (place.status == SeafarerOfferStatus.STATUS_SELLING && place.sellsAt <= Clock.UnixNow)
                (place.status, place.buyer) = (SeafarerOfferStatus.STATUS_SOLD, place.sellsTo);
            else if (place is { status: SeafarerOfferStatus.STATUS_AVALIABLE, autobuyTime: > 0 } && place.autobuyTime <= Clock.UnixNow)
                (place.status, place.autobuyTime) = (SeafarerOfferStatus.STATUS_DELETED, 0);
        }
        return places;
    }

    public bool PutUp(SeafarerOffer offer)
    {
        if (Places().ElementAtOrDefault(offer.index) is not { status: SeafarerOfferStatus.STATUS_AVALIABLE } place || !offer.IsSound || offer.Item is not { seafaringBlackList: false } item
            || offer.amount < item.minSeafaringAmount || offer.amount > item.maxSeafaringAmount || offer.price < item.minSeafaringPrice || offer.price > item.maxSeafaringPrice)
            return false;
        (place.id, place.itemId, place.amount, place.price, place.createdAt, place.seller, place.buyer) = (offer.id, offer.itemId, offer.amount, offer.price, Clock.UnixNow, offer.seller, "");
        FindBuyer(place, item);
        place.status = SeafarerOfferStatus.STATUS_SELLING;
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    public bool Collect(int index)
    {
        if (Places().ElementAtOrDefault(index) is not { status: SeafarerOfferStatus.STATUS_SOLD } place)
            return false;
        place.status = SeafarerOfferStatus.STATUS_AVALIABLE;
        _ = Places();
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    public StallPlace? Rent(int index)
    {
        if (Places().ElementAtOrDefault(index) is not { status: SeafarerOfferStatus.STATUS_DELETED } place)
            return null;
        (place.status, place.autobuyTime) = (SeafarerOfferStatus.STATUS_AVALIABLE, Clock.UnixNow + Rules.Places.RentDays * Day);
        WQGameManager.RequestSaveUserBlob();
        return place;
    }

    protected override void Exchange(SavedFields fields)
    {
        fields.Records("places", places);
        bought = fields.Texts("bought", bought);
    }

    private void FindBuyer(StallPlace place, ProtoInventoryItem item)
    {
        var rule = Rules.Buying;
        var same = places.Count(other => other.status == SeafarerOfferStatus.STATUS_SELLING && other.itemId == item.id);
        var minutes = Curve.At([.. rule.MinutesByPrice.Select(static step => step[0])], [.. rule.MinutesByPrice.Select(static step => step[1])], (float)place.price / Math.Max(1, item.offerPrice))
            * Rng.Range(rule.Luck[0], rule.Luck[1]) * (1f + rule.SameGoods * same);
        if (Fans(item, Clock.LocalNow.AddMinutes(minutes)).Any())
            minutes *= rule.Favourite;
        var time = Clock.LocalNow.AddMinutes(Math.Min(minutes, rule.HarbourBuysAfterHours * 60));
        if (time.Hour >= rule.NobodyBetween[0] && time.Hour < rule.NobodyBetween[1])
            time = time.Date.AddHours(rule.NobodyBetween[1]).AddMinutes(Rng.Range(1, 30));
        var fans = minutes < rule.HarbourBuysAfterHours * 60 ? Fans(item, time).ToList() : [];
        (place.sellsAt, place.sellsTo) = (Clock.UnixNow + (long)(time - Clock.LocalNow).TotalSeconds, fans.Count > 0 ? $"{Rng.Pick(fans).Id}" : "0");
    }

    /// <summary>Who is out at that time, knows the goods and likes them.</summary>
    private static IEnumerable<Neighbour> Fans(ProtoInventoryItem item, DateTime time) =>
        Valley.People.Where(one => one.Level >= item.levelUnlock && new NeighbourStall(one, false) is var stall && stall.Likes(item) && stall.IsOpenAt(time));
}
