namespace Shopvane;

/// <summary>What can be paid for with money, by the number that the payment service knows it by.</summary>
public static class PayConstant
{
    /// <summary>By pay point, in hundredths.</summary>
    private static readonly Dictionary<int, int> Prices = new()
    {
        [1] = 500, [2] = 800, [3] = 1500, [4] = 2000, [5] = 600, [6] = 400, [7] = 300, [8] = 1200,
        [9] = 200, [10] = 600, [11] = 2800, [12] = 1200, [13] = 600, [14] = 1200, [15] = 2800, [16] = 10,
        [17] = 1200, [18] = 2500, [19] = 1000, [20] = 3000, [21] = 600, [22] = 1200, [23] = 2500, [24] = 2800,
        [25] = 1200, [26] = 2800, [27] = 1200, [28] = 2800, [29] = 1200, [30] = 1200, [31] = 1,
        [101] = 600, [102] = 1200, [103] = 2800, [104] = 5000, [105] = 19800, [106] = 1200, [107] = 9800, [108] = 3000,
        [109] = 1200, [110] = 2500, [111] = 1000, [112] = 1200,
    };

    /// <summary>
    /// In play money, for what can't be made smaller, as packs can: a building at once and a companion's levels.
    /// The first hello and the welcome are small already.
    /// </summary>
    private static readonly Dictionary<int, int> PlayPrices = new() { [5] = 600, [7] = 300, [8] = 1200, [16] = 10, [31] = 1 };

    /// <summary>In hundredths; 0 for what is not sold.</summary>
    public static int getPayPointPrice(int payid) => Prices.GetValueOrDefault(payid);

    /// <summary>What the valley's bank takes. Packs are small, so that some days' pocket money buys one: a coin stands for ten hundredths.</summary>
    public static int InPlayMoney(int payid) => PlayPrices.GetValueOrDefault(payid, getPayPointPrice(payid) / 10);

    /// <summary>As the player reads it.</summary>
    public static string PriceText(int payid) => Words(InPlayMoney(payid));

    /// <summary>A sum of play money.</summary>
    public static string Words(int sum) => LocaleFormatter.formatNumber(sum);

    /// <summary>Where a gift package is paid for; 0 when it is not for sale.</summary>
    public static int GetPayIdByGift(int gift) => IAPManager_New.GetGift(gift)?.payId ?? 0;
}
