using System.Text.Json.Serialization;

namespace Shopvane.LocalServices;

/// <summary>How the neighbours sell and buy: "config/trade/stalls.json".</summary>
/// <param name="Kinds">Groups of fields, animals and workshops whose goods belong together.</param>
public sealed record StallRules(
    Dictionary<string, string[]> Kinds, StallRules.Stall[] Stalls, StallRules.SellingRule Selling, StallRules.BuyingRule Buying,
    StallRules.PlacesRule Places, StallRules.PlacesRule Boat, StallRules.HarboursRule Harbours)
{
    /// <param name="Sells">Kinds.</param>
    /// <param name="Buys">Kinds that they like best.</param>
    /// <param name="Price">Beside the usual one.</param>
    /// <param name="Open">From which hour to which.</param>
    public sealed record Stall(ulong Seller, string[] Sells, string[] Buys, float Price, int Offers, int[] Open);

    /// <param name="AheadShare">So often lies there what opens only within the next levels.</param>
    public sealed record SellingRule(
        int RestockHours, float PriceSpread, float FriendsDiscount, float LeastPrice, Dictionary<int, int[]> LotByDifficulty,
        int AheadOfLevel, float AheadShare, float SoldToOthersPerHour);

    /// <param name="MinutesByPrice">How long a lot lies, by its price beside the usual one.</param>
    /// <param name="SameGoods">Longer for each other lot of the same goods.</param>
    /// <param name="NobodyBetween">Hours of the night.</param>
    public sealed record BuyingRule(float[][] MinutesByPrice, float[] Luck, float SameGoods, float Favourite, int[] NobodyBetween, int HarbourBuysAfterHours);

    /// <param name="AtSea">When a rent runs out there, the harbour buys what lies in the place.</param>
    public sealed record PlacesRule(int Open, int ToRent, int RentDays, bool AtSea = false);

    /// <param name="Friends">So many friends at most are on the sea chart.</param>
    public sealed record HarboursRule(int Friends);
}
