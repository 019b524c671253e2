namespace Shopvane;

/// <summary>Somebody's stall, as others see it.</summary>
public class SellerOffers : SavedRecord
{
    public string seller = "", name = "";
    public int face = 1, level = 1;
    public bool isFriend;
    public List<SeafarerOffer> offers = [];

    public FriendInfo Friend => new(seller, name, face, level, false);

    /// <summary>What can't be read is left out, and so is what can't be bought.</summary>
    public static List<SellerOffers> LoadList(string text)
    {
        var sellers = (Json.Read(text) as List<object?> ?? []).OfType<OrderedMap>().Select(Load<SellerOffers>).ToList();
        foreach (var one in sellers)
            one.offers.RemoveAll(static offer => offer.status != SeafarerOfferStatus.STATUS_SELLING || !offer.IsSound);
        return sellers;
    }

    protected override void Exchange(SavedFields fields)
    {
        seller = fields.Value("userId", seller);
        name = fields.Value("name", name, "player" + seller);
        face = fields.Value("face", face, 1);
        level = fields.Value("level", level, 1);
        isFriend = fields.Value("friend", isFriend);
        fields.Records("cells", offers);
    }
}
