using System.Collections.Specialized;
using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Answers for a market: the stalls by the water, or the harbours over the sea.</summary>
public sealed class LocalStalls(TradePlaces own, bool isAtSea)
{
    public string Answer(NameValueCollection form) => (SeafarerManager_New.MessageCode)Number(form["type"]) switch
    {
        SeafarerManager_New.MessageCode.TYPE_GET_MINE => Json.Write(new OrderedMap { ["time"] = Clock.UnixNow, ["cells"] = List(own.Places()) }),
        SeafarerManager_New.MessageCode.TYPE_SELL => SeafarerOffer.LoadFromJson(form["json"] ?? "") is { } offer && own.PutUp(offer) ? "1" : "0",
        SeafarerManager_New.MessageCode.TYPE_GET_WORLD => Describe(isAtSea ? Harbours() : Open()),
        SeafarerManager_New.MessageCode.TYPE_GET_FRIEND => Describe(Valley.Friends.Where(static one => one != Valley.Mara)),
        SeafarerManager_New.MessageCode.TYPE_GET_RENT => own.Rent(Number(form["index"])) is { } place ? Json.Write(place.Save()) : "{}",
        SeafarerManager_New.MessageCode.TYPE_BUYITEM => Sell(form["seller"] ?? "", form["id"] ?? ""),
        SeafarerManager_New.MessageCode.TYPE_RECEIVE_SOLD => own.Collect(Number(form["index"])) ? "success" : "",
        SeafarerManager_New.MessageCode.TYPE_CHECKSOLD => $"{own.Places().Count(static place => place.status == SeafarerOfferStatus.STATUS_SOLD)}",
        SeafarerManager_New.MessageCode.TYPE_FRIEND => Json.Write(List(OffersOf(form["fId"] ?? ""))),
        SeafarerManager_New.MessageCode.TYPE_FRISELLING => $"{OffersOf(form["fId"] ?? "").Count(static offer => offer.status == SeafarerOfferStatus.STATUS_SELLING)}",
        _ => "",
    };

    /// <summary>Some of those who are out now, others each time.</summary>
    private static IEnumerable<Neighbour> Open()
    {
        var friends = Valley.Friends.ToHashSet();
        return Valley.People.Where(one => !friends.Contains(one) && Array.Exists(NeighbourStall.Rules.Stalls, stall => stall.Seller == one.Id) && new NeighbourStall(one).IsOpenAt(Clock.LocalNow))
            .OrderBy(static _ => Rng.Value).Take(NeighbourStall.Rules.Selling.StallsShown);
    }

    /// <summary>Friends first, nearest to home, and others each time.</summary>
    private static IEnumerable<Neighbour> Harbours()
    {
        var (friends, rule) = (Valley.Friends.ToHashSet(), NeighbourStall.Rules.Harbours);
        var near = friends.Where(static one => one != Valley.Mara).OrderBy(static _ => Rng.Value).Take(rule.Friends).ToList();
        return [.. near, .. Valley.People.Where(one => !friends.Contains(one)).OrderBy(static _ => Rng.Value).Take(rule.Shown - near.Count)];
    }

    /// <summary>Mara's goods never run out, so she asks the most.</summary>
    private IReadOnlyList<SeafarerOffer> OffersOf(string seller)
    {
        if (seller == FriendInfo.BuiltInId)
            return SeafarerOffer.LoadList(Json.Read(File.ReadAllText(Path.Combine(Assets.Folder, "config/trade/mara-stall.json"))));
        return Find(seller) is { } owner ? new NeighbourStall(owner, isAtSea).Offers() : [];
    }

    private string Sell(string seller, string id)
    {
        if (OffersOf(seller).FirstOrDefault(offer => offer.id == id) is not { status: SeafarerOfferStatus.STATUS_SELLING })
            return Json.Write(new OrderedMap { ["error"] = GameText.Of("buy_failed") });
        if (seller != FriendInfo.BuiltInId)
            StallBook.Instance!.NoteBought(id);
        return "{}";
    }

    private string Describe(IEnumerable<Neighbour> sellers) =>
        Json.Write(sellers.Select(object? (one) => new NeighbourStall(one, isAtSea).Describe()).ToList());

    private static List<object?> List(IEnumerable<SeafarerOffer> offers) => [.. offers.Select(static offer => offer.Save())];

    private static Neighbour? Find(string id) => ulong.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? Valley.Find(number) : null;

    private static int Number(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : -1;
}
