using System.Globalization;

namespace Shopvane;

/// <summary>Something of the market for money. A month's gift also brings something on each of thirty days.</summary>
public sealed class MarketGift
{
    public const int Days = 30;

    private const string End = "MonthCard_LeftDay_End", Collected = "Prev_MonthCard_Rewards_Date";
    private const string EndFormat = "yyyy-MM-dd", DayFormat = "yyyyMMdd";

    public int id;

    /// <summary>What the payment service calls it; the price is there.</summary>
    public int payId;

    /// <summary>A key of the language table.</summary>
    public string name = "";

    /// <summary>What it cost before, in whole units.</summary>
    public int prev_price;

    public MarketGiftType type;
    public bool isMonth;
    [Column(Separator = '|')] public List<Currency.Item> buyingItems = [];

    /// <summary>None but for a month's gift.</summary>
    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? dailyItems;

    /// <summary>How many days a month's gift still gives something.</summary>
    public int LeftDays => DateTime.TryParseExact(Prefs.GetString(End + id), EndFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var end)
        ? Math.Clamp((end - Today).Days, 0, Days) : 0;

    public bool IsBuyed => LeftDays > 0;

    private static DateTime Today => WQTime.getServerTime().Date;

    private static string TodayText => Today.ToString(DayFormat, CultureInfo.InvariantCulture);

    /// <summary>Today's share waits. A clock that was turned back brings no day twice.</summary>
    public bool CollectToday() => IsBuyed && string.CompareOrdinal(Prefs.GetString(Collected + id), TodayText) < 0;

    /// <summary>The thirty days begin.</summary>
    public void Begin() => Store(End, Today.AddDays(Days).ToString(EndFormat, CultureInfo.InvariantCulture));

    /// <summary>Hands over today's share, once.</summary>
    public void Collect()
    {
        if (!CollectToday())
            return;
        Store(Collected, TodayText);
        PaymentSDK.Deliver(dailyItems!, nameof(MarketGift), Vector3.Zero);
        WQGameManager.Instance?.SaveUserBlob(true);
    }

    /// <summary>Asks for the money, and hands over what it is for.</summary>
    /// <param name="paid">Runs with the payment, so that both are saved together.</param>
    public void Buy(Action paid) => PaymentSDK.doCharge(payId, 1, GameText.Of(name), () =>
    {
        paid();
        PaymentSDK.Deliver(buyingItems, nameof(MarketGift), Vector3.Zero);
    }, picture: isMonth ? "month-card" : "gift-pack-3");

    private void Store(string key, string value)
    {
        Prefs.SetString(key + id, value);
        Prefs.Save();
    }
}
