namespace Shopvane;

/// <summary>Something that the market sells for money. The month card also brings a gift on each of thirty days.</summary>
public sealed class MarketGift
{
    public const int Days = MonthPass.Days;

    public int id;

    /// <summary>Its number at the payment service, which sets the price.</summary>
    public int payId;

    /// <summary>A key of the language table.</summary>
    public string name = "";

    /// <summary>What the contents cost separately; 0 shows no such price.</summary>
    [Column(IsOptional = true)] public int prev_price;

    public MarketGiftType type;
    public bool isMonth;
    [Column(Separator = '|')] public List<Currency.Item> buyingItems = [];

    /// <summary>What the month card brings each day; null for other offers.</summary>
    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? dailyItems;

    /// <summary>What the player gets right after the payment. The further the player has come, the more coins are in it.</summary>
    public List<Currency.Item> Goods => DailyCoins.Grown(buyingItems);

    public List<Currency.Item> TodaysGoods => DailyCoins.Grown(dailyItems ?? []);

    /// <summary>How many days of the month card are left.</summary>
    public int LeftDays => Pass.LeftDays;

    public bool IsBuyed => LeftDays > 0;

    private MonthPass Pass => new(id);

    /// <summary>Whether today's gift waits to be collected.</summary>
    public bool CollectToday() => Pass.CanCollect;

    /// <summary>Begins the thirty days.</summary>
    public void Begin() => Pass.Begin();

    /// <param name="from">Where the gift flies up from.</param>
    public void Collect(Vector3 from = default) => Pass.Collect(TodaysGoods, nameof(MarketGift), from);

    /// <summary>Asks for the payment, then hands over the goods.</summary>
    /// <param name="paid">Runs with the payment, so that both are saved together.</param>
    public void Buy(Action paid) => PaymentSDK.doCharge(payId, 1, GameText.Of(name), () =>
    {
        paid();
        Prizes.Give(Goods, nameof(MarketGift), Vector3.Zero);
    }, picture: isMonth ? "month-card" : "gift-pack-3");
}
