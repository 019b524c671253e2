namespace Shopvane;

/// <summary>All that can be paid for with money, by its pay point: the number that the payment service uses.</summary>
public static class PayConstant
{
    /// <summary>The prices in hundredths, by pay point.</summary>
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
    /// Prices in play money for things that can't be made smaller, as packages can: a building at once, and a companion's levels. The
    /// first hello and the welcome are small already.
    /// </summary>
    private static readonly Dictionary<int, int> PlayPrices = new() { [5] = 600, [7] = 300, [8] = 1200, [16] = 10, [31] = 1 };

    /// <summary>The price in hundredths; 0 for what is not sold.</summary>
    public static int getPayPointPrice(int payid) => Prices.GetValueOrDefault(payid);

    /// <summary>
    /// The price at the valley's bank, where a coin stands for ten hundredths. Packages are small, so that the pocket money of a few days buys one.
    /// </summary>
    public static int InPlayMoney(int payid) => PlayPrices.GetValueOrDefault(payid, getPayPointPrice(payid) / 10);

    /// <summary>The price as the player reads it.</summary>
    public static string PriceText(int payid) => Words(InPlayMoney(payid));

    /// <summary>A sum of play money, as text.</summary>
    public static string Words(int sum) => LocaleFormatter.formatNumber(sum);

    /// <summary>The pay point of a gift package; 0 if it is not for sale.</summary>
    public static int GetPayIdByGift(int gift) => IAPManager_New.GetGift(gift)?.payId ?? 0;
}
