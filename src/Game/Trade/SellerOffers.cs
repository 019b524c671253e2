namespace Shopvane;

/// <summary>Somebody's stall, as others see it.</summary>
public class SellerOffers : SavedRecord
{
    public string seller = "", name = "";
    public int face = 1, level = 1;
    public bool isFriend, isMate;
    public List<SeafarerOffer> offers = [];

    public FriendInfo Friend => new(seller, name, face, level, canSteal: false);

    /// <summary>How many lots are still on sale, and the highest level that any of them needs.</summary>
    private (int Lots, int Level) OnSale =>
        offers.FindAll(static offer => offer.status == SeafarerOfferStatus.STATUS_SELLING) is { Count: > 0 } lots
            ? (lots.Count, lots.Max(static lot => lot.Item!.levelUnlock))
            : default;

    /// <summary>Puts some sellers in front whose goods don't need a high level, those with the most lots first.</summary>
    public static List<SellerOffers> PrioritizeUsersByOfferLevel(List<SellerOffers> sellers)
    {
        int highest = WQProtoDatabase.GetSetting("SeafaringEnsureOffersBelowLevel"), most = WQProtoDatabase.GetSetting("SeafaringEnsureOffersBelowLevelAmount");
        var first = sellers
            .Where(one => one.OnSale is { Lots: > 0, Level: var level } && level <= highest)
            .OrderByDescending(static one => one.OnSale.Lots)
            .Take(most)
            .ToList();
        return [.. first, .. sellers.Except(first)];
    }

    /// <summary>Reads sellers. Lots that can't be read or bought are left out, and the others stay in the order of the stall.</summary>
    public static List<SellerOffers> LoadList(string text)
    {
        var sellers = (Json.Read(text) as List<object?> ?? []).OfType<OrderedMap>().Select(Load<SellerOffers>).ToList();
        foreach (var one in sellers)
            one.offers = [.. one.offers.FindAll(IsOnSale).OrderBy(static offer => offer.index)];
        return sellers;

        static bool IsOnSale(SeafarerOffer offer) => offer.status == SeafarerOfferStatus.STATUS_SELLING && offer.IsSound;
    }

    protected override void Exchange(SavedFields fields)
    {
        seller = fields.Value("userId", seller);
        name = fields.Value("name", name, "player" + seller);
        face = fields.Value("face", face, 1);
        level = fields.Value("level", level, 1);
        isFriend = fields.Value("friend", isFriend);
        isMate = fields.Value("alliance", isMate);
        fields.Records("cells", offers);
    }
}
