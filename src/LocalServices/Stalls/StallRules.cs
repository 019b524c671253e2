using System.Text.Json.Serialization;

namespace Shopvane.LocalServices;

/// <summary>How the neighbours sell and buy: "config/trade/stalls.json".</summary>
/// <param name="Kinds">Groups of fields, animals and workshops whose goods belong together.</param>
public sealed record StallRules(
    Dictionary<string, string[]> Kinds, StallRules.Stall[] Stalls, StallRules.SellingRule Selling, StallRules.BuyingRule Buying,
    StallRules.PlacesRule Places, StallRules.PlacesRule Boat, StallRules.HarboursRule Harbours)
{
    /// <param name="Sells">Kinds of goods that the neighbour sells.</param>
    /// <param name="Buys">Kinds that the neighbour likes best.</param>
    /// <param name="Price">Factor on the usual price.</param>
    /// <param name="Open">The opening and the closing hour.</param>
    public sealed record Stall(ulong Seller, string[] Sells, string[] Buys, float Price, int Offers, int[] Open);

    /// <param name="AheadShare">How often a stall offers goods that the player only unlocks within the next levels.</param>
    public sealed record SellingRule(
        int RestockHours, float PriceSpread, float FriendsDiscount, float LeastPrice, Dictionary<int, int[]> LotByDifficulty,
        int AheadOfLevel, float AheadShare, float SoldToOthersPerHour);

    /// <param name="MinutesByPrice">Pairs of a price, as a factor on the usual one, and the minutes until a lot at this price is sold.</param>
    /// <param name="SameGoods">How much longer it takes for each other lot of the same goods, as a share.</param>
    /// <param name="NobodyBetween">The hours of the night between which nobody buys.</param>
    public sealed record BuyingRule(float[][] MinutesByPrice, float[] Luck, float SameGoods, float Favourite, int[] NobodyBetween, int HarbourBuysAfterHours);

    /// <param name="AtSea">Whether the harbour buys what is left in a place when its rent runs out.</param>
    public sealed record PlacesRule(int Open, int ToRent, int RentDays, bool AtSea = false);

    /// <param name="Friends">How many friends, and how many members of the alliance, come first on the sea chart.</param>
    public sealed record HarboursRule(int Friends);
}
