using QX.Vdk.VLocalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The player's places in a market, and who will buy what lies there.</summary>
public abstract class TradePlaces : SavedComponent
{
    private const int Day = 86400;

    private readonly List<StallPlace> places = [];

    /// <summary>The longest time for which a place can be rented, in seconds, however often the player pays.</summary>
    public static int LongestRent => (int)WQProtoDatabase.GetSetting("SeafaringMaxSlotRentalDurationDays") * Day;

    protected static StallRules Rules => NeighbourStall.Rules;

    protected abstract StallRules.PlacesRule Rule { get; }

    /// <summary>The places as they are now: goods whose time has come are sold, and rents that are over have ended.</summary>
    public IReadOnlyList<StallPlace> Places()
    {
        while (places.Count < Rule.Open + Rule.ToRent)
            places.Add(new StallPlace
            {
                voyage = Rule.AtSea ? 1 : 0,
                index = places.Count,
                status = places.Count < Rule.Open ? SeafarerOfferStatus.STATUS_AVALIABLE : SeafarerOfferStatus.STATUS_DELETED,
            });
        foreach (var place in places)
        {
            if (place.status == SeafarerOfferStatus.STATUS_SELLING && place.sellsAt <= Clock.UnixNow)
                (place.status, place.buyer) = (SeafarerOfferStatus.STATUS_SOLD, place.sellsTo);
            else if (Rule.AtSea && place is { status: SeafarerOfferStatus.STATUS_SELLING, autobuyTime: > 0 } && place.autobuyTime <= Clock.UnixNow)
                (place.status, place.buyer) = (SeafarerOfferStatus.STATUS_SOLD, "0");
            else if (place is { status: SeafarerOfferStatus.STATUS_AVALIABLE, autobuyTime: > 0 } && place.autobuyTime <= Clock.UnixNow)
                (place.status, place.autobuyTime) = (SeafarerOfferStatus.STATUS_DELETED, 0);
        }
        TellOfSale();
        return places;
    }

    public bool PutUp(SeafarerOffer offer)
    {
        if (Places().ElementAtOrDefault(offer.index) is not { status: SeafarerOfferStatus.STATUS_AVALIABLE } place
            || !offer.IsSound
            || offer.Item is not { seafaringBlackList: false } item
            || offer.amount < item.minSeafaringAmount
            || offer.amount > item.maxSeafaringAmount
            || offer.price < item.minSeafaringPrice
            || offer.price > item.maxSeafaringPrice)
            return false;
        place.id = offer.id;
        place.itemId = offer.itemId;
        place.amount = offer.amount;
        place.price = offer.price;
        (place.createdAt, place.seller, place.buyer) = (Clock.UnixNow, offer.seller, "");
        FindBuyer(place, item);
        place.status = SeafarerOfferStatus.STATUS_SELLING;
        TellOfSale();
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
        if (Places().ElementAtOrDefault(index) is not { } place || place.status != SeafarerOfferStatus.STATUS_DELETED && place.autobuyTime == 0)
            return null;
        if (place.status == SeafarerOfferStatus.STATUS_DELETED)
            place.status = SeafarerOfferStatus.STATUS_AVALIABLE;
        place.autobuyTime = WQTime.EndOfWait(Math.Max(Clock.UnixNow, place.autobuyTime) + Rule.RentDays * Day, LongestRent);
        WQGameManager.RequestSaveUserBlob();
        return place;
    }

    protected override void Exchange(SavedFields fields) => fields.Records("places", places);

    private void FindBuyer(StallPlace place, ProtoInventoryItem item)
    {
        var rule = Rules.Buying;
        var same = places.Count(other => other.status == SeafarerOfferStatus.STATUS_SELLING && other.itemId == item.id);
        var dearness = (float)place.price / Math.Max(1, item.offerPrice);
        var minutes = Curve.At([.. rule.MinutesByPrice.Select(static step => step[0])], [.. rule.MinutesByPrice.Select(static step => step[1])], dearness)
            * Rng.Range(rule.Luck[0], rule.Luck[1])
            * (1f + rule.SameGoods * same);
        if (Fans(item, Clock.LocalNow.AddMinutes(minutes)).Any())
            minutes *= rule.Favourite;
        var time = Clock.LocalNow.AddMinutes(Math.Min(minutes, rule.HarbourBuysAfterHours * 60));
        if (time.Hour >= rule.NobodyBetween[0] && time.Hour < rule.NobodyBetween[1])
            time = time.Date.AddHours(rule.NobodyBetween[1]).AddMinutes(Rng.Range(1, 30));
        var fans = minutes < rule.HarbourBuysAfterHours * 60 ? Fans(item, time).ToList() : [];
        (place.sellsAt, place.sellsTo) = (Clock.UnixNow + (long)(time - Clock.LocalNow).TotalSeconds, fans.Count > 0 ? $"{Rng.Pick(fans).Id}" : "0");
    }

    /// <summary>Plans a reminder for the next lot that will be sold, in case the player is away by then.</summary>
    private void TellOfSale()
    {
        if (NotificationManager.Instance is not { } reminders)
            return;
        var reminder = Rule.AtSea ? "CargoSold" : "StallSold";
        reminders.RemoveLocalNotification(NotificationSubtype.Others, reminder);
        var onSale = places.Where(static place => place.status == SeafarerOfferStatus.STATUS_SELLING);
        if (onSale.MinBy(static place => place.sellsAt) is not { Item: { } item } next)
            return;
        var buyer = Valley.Find(next.sellsTo)?.Name ?? VLoc.T("Dialogs", "Trade_Harbour") ?? "";
        var news = VLoc.T2("App", "seafarer_notif", "friendName", buyer, "itemName", item.GetItemNameToken(next.amount)) ?? "";
        reminders.AddLocalNotification(NotificationSubtype.Others, 3, reminder, news, next.sellsAt, NotificationAggregation.None, "");
    }

    /// <summary>Neighbours who are out at that time, know the goods and like them.</summary>
    private static IEnumerable<Neighbour> Fans(ProtoInventoryItem item, DateTime time) =>
        Valley.People.Where(one => one.Level >= item.levelUnlock && new NeighbourStall(one) is var stall && stall.Likes(item) && stall.IsOpenAt(time));
}
