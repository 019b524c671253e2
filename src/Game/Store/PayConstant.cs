namespace Shopvane;

/// <summary>What can be paid for with money, by the number that the payment service knows it by.</summary>
public static class PayConstant
{
    private const int FirstBigPoint = 101;

    // In hundredths, from point 1 on.
    private static readonly int[] payPointPrice =
    [
        500, 800, 1500, 2000, 600, 400, 300, 1200, 200, 600, 2800, 1200, 600, 1200, 2800, 10, 1200, 2500, 1000, 3000, 600, 1200, 2500, 2800, 1200, 2800,
        1200, 2800, 1200, 1200, 1,
    ];

    private static readonly int[] BigpayPointPrice = [600, 1200, 2800, 5000, 19800, 1200, 9800, 3000, 1200, 2500, 1000, 1200];

    /// <summary>In hundredths; 0 for what is not sold.</summary>
    public static int getPayPointPrice(int payid) =>
        (payid >= FirstBigPoint ? BigpayPointPrice.ElementAtOrDefault(payid - FirstBigPoint) : payPointPrice.ElementAtOrDefault(payid - 1));

    /// <summary>As the player reads it.</summary>
    public static string PriceText(int payid) => Words(getPayPointPrice(payid));

    /// <summary>A sum in hundredths.</summary>
    public static string Words(int sum)
    {
        var (whole, hundredths) = Math.DivRem(sum, 100);
        return GameText.Of("pay_price", LocaleFormatter.formatNumber(whole) + (hundredths == 0 ? "" : $".{hundredths:00}"));
    }

    /// <summary>Where a gift package is paid for; 0 when it is not for sale.</summary>
    public static int GetPayIdByGift(int gift) => IAPManager_New.GetGift(gift)?.payId ?? 0;
}
