namespace Shopvane;

/// <summary>Something of the market for money. A month's gift also brings something on each of thirty days.</summary>
public sealed class MarketGift
{
    public const int Days = MonthPass.Days;

    public int id;

    /// <summary>What the payment service calls it; the price is there.</summary>
    public int payId;

    /// <summary>A key of the language table.</summary>
    public string name = "";

    /// <summary>What its things cost otherwise; 0 tells nothing.</summary>
    [Column(IsOptional = true)] public int prev_price;

    public MarketGiftType type;
    public bool isMonth;
    [Column(Separator = '|')] public List<Currency.Item> buyingItems = [];

    /// <summary>None but for a month's gift.</summary>
    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? dailyItems;

    /// <summary>What the player gets for the money, and on each day of the month: its coins grow with him.</summary>
    public List<Currency.Item> Goods => DailyCoins.Grown(buyingItems);

    public List<Currency.Item> TodaysGoods => DailyCoins.Grown(dailyItems ?? []);

    /// <summary>How many days a month's gift still gives something.</summary>
    public int LeftDays => Pass.LeftDays;

    public bool IsBuyed => LeftDays > 0;

    private MonthPass Pass => new(id);

    /// <summary>Today's share waits.</summary>
    public bool CollectToday() => Pass.CanCollect;

    /// <summary>The thirty days begin.</summary>
    public void Begin() => Pass.Begin();

    /// <param name="from">Where the share flies up.</param>
    public void Collect(Vector3 from = default) => Pass.Collect(TodaysGoods, nameof(MarketGift), from);

    /// <summary>Asks for the money, and hands over what it is for.</summary>
    /// <param name="paid">Runs with the payment, so that both are saved together.</param>
    public void Buy(Action paid) => PaymentSDK.doCharge(payId, 1, GameText.Of(name), () =>
    {
        paid();
        Prizes.Give(Goods, nameof(MarketGift), Vector3.Zero);
    }, picture: isMonth ? "month-card" : "gift-pack-3");
}
