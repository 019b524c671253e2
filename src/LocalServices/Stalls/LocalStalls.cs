using System.Collections.Specialized;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Answers requests about a market: the stalls by the water, or the harbours overseas.</summary>
public sealed class LocalStalls(TradePlaces own, bool isAtSea)
{
    public string Answer(NameValueCollection form) => (SeafarerManager_New.MessageCode)form.Number("type", -1) switch
    {
        SeafarerManager_New.MessageCode.TYPE_GET_MINE => Json.Write(new OrderedMap { ["time"] = Clock.UnixNow, ["cells"] = List(own.Places()) }),
        SeafarerManager_New.MessageCode.TYPE_SELL => SeafarerOffer.LoadFromJson(form["json"] ?? "") is { } offer && own.PutUp(offer) ? "1" : "0",
        SeafarerManager_New.MessageCode.TYPE_GET_WORLD => Describe(Others(form.Number("limit"))),
        SeafarerManager_New.MessageCode.TYPE_GET_FRIEND => Describe(Valley.FriendsButMara.Concat(Mates()).Distinct()),
        SeafarerManager_New.MessageCode.TYPE_GET_RENT => own.Rent(form.Number("index", -1)) is { } place ? Json.Write(place.Save()) : "{}",
        SeafarerManager_New.MessageCode.TYPE_BUYITEM => Sell(form["seller"] ?? "", form["id"] ?? ""),
        SeafarerManager_New.MessageCode.TYPE_RECEIVE_SOLD => own.Collect(form.Number("index", -1)) ? "success" : "",
        SeafarerManager_New.MessageCode.TYPE_CHECKSOLD => $"{own.Places().Count(static place => place.status == SeafarerOfferStatus.STATUS_SOLD)}",
        SeafarerManager_New.MessageCode.TYPE_FRIEND => Json.Write(List(OffersOf(form["fId"] ?? ""))),
        SeafarerManager_New.MessageCode.TYPE_FRISELLING => $"{OffersOf(form["fId"] ?? "").Count(IsOnSale)}",
        _ => "",
    };

    /// <summary>The neighbours in the player's alliance.</summary>
    public static IEnumerable<Neighbour> Mates() => StandIns.Guilds.MatesOf(AllianceManager.LocalPlayerId).Select(Valley.Find).OfType<Neighbour>();

    /// <summary>Picks sellers for the player. Those who weren't there the last time come first, as players pay for others.</summary>
    private IEnumerable<Neighbour> Others(int limit)
    {
        TradeMarket market = isAtSea ? SeafarerManager.Instance! : SeafarerManager_New.Instance!;
        return (isAtSea ? Harbours() : Stalls()).OrderBy(one => market.GlobalSellers.Exists(last => last.seller == $"{one.Id}")).Take(limit);
    }

    /// <summary>
    /// All neighbours, in a new order each time. Friends come last, as they have a list of their own. Of the others, those with a stall of their own come
    /// first, and of these whoever is there now.
    /// </summary>
    private IEnumerable<Neighbour> Stalls()
    {
        var friends = Valley.Friends.ToHashSet();
        return Valley.People
            .Where(HasGoods)
            .OrderBy(friends.Contains)
            .ThenByDescending(static one => Array.Exists(NeighbourStall.Rules.Stalls, stall => stall.Seller == one.Id))
            .ThenByDescending(static one => new NeighbourStall(one).IsOpenAt(Clock.LocalNow))
            .ThenBy(static _ => Rng.Value);
    }

    /// <summary>Whether a neighbour has anything on sale. Goods far above the player's level aren't offered.</summary>
    private bool HasGoods(Neighbour one) => new NeighbourStall(one, isAtSea).Offers().Exists(IsOnSale);

    private static bool IsOnSale(SeafarerOffer offer) => offer.status == SeafarerOfferStatus.STATUS_SELLING;

    /// <summary>All harbours, in a new order each time: some friends, some members of the alliance, then strangers, and the other friends last.</summary>
    private IEnumerable<Neighbour> Harbours()
    {
        var (friends, most) = (Valley.Friends.ToHashSet(), NeighbourStall.Rules.Harbours.Friends);
        List<Neighbour> near = [.. Shuffle(Valley.FriendsButMara).Take(most), .. Shuffle(Mates().Where(one => !friends.Contains(one))).Take(most)];
        return near.Concat(Shuffle(Valley.People.Except(near)).OrderBy(friends.Contains));

        IEnumerable<Neighbour> Shuffle(IEnumerable<Neighbour> people) => people.Where(HasGoods).OrderBy(static _ => Rng.Value);
    }

    /// <summary>What a seller offers. Mara's goods never run out, so she asks the most.</summary>
    private IReadOnlyList<SeafarerOffer> OffersOf(string seller)
    {
        if (seller == FriendInfo.BuiltInId)
            return SeafarerOffer.LoadList(Json.Read(File.ReadAllText(Path.Combine(Assets.Folder, "config/trade/mara-stall.json"))));
        return Valley.Find(seller) is { } owner ? new NeighbourStall(owner, isAtSea).Offers() : [];
    }

    /// <summary>Sells what the player was shown, even if others have bought it or the stall was refilled meanwhile.</summary>
    private string Sell(string seller, string id)
    {
        var isMara = seller == FriendInfo.BuiltInId;
        if (isMara ? !OffersOf(seller).Any(offer => offer.id == id) : Valley.Find(seller) is null || StallBook.Instance!.HasBought(id))
            return Json.Write(new OrderedMap { ["error"] = GameText.Of("buy_failed") });
        if (!isMara)
            StallBook.Instance!.NoteBought(id);
        return "{}";
    }

    private string Describe(IEnumerable<Neighbour> sellers) =>
        Json.Write(sellers.Select(object? (one) => new NeighbourStall(one, isAtSea).Describe()).ToList());

    private static List<object?> List(IEnumerable<SeafarerOffer> offers) => [.. offers.Select(static offer => offer.Save())];
}
