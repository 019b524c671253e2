namespace Shopvane;

public partial class MerchantManager
{
    private const long TenMinutes = 600, Day = WQTime.DAY;

    private List<OrderedMap> _soldItems10m = [];
    private List<OrderedMap> _soldItems1d = [];

    public void LogSale10m(string item, int amount) => _soldItems10m = WithSale(_soldItems10m, TenMinutes, item, amount);

    public void LogSale1d(string item, int amount) => _soldItems1d = WithSale(_soldItems1d, Day, item, amount);

    /// <summary>How much of an item was sold in the ten minutes before the latest sale.</summary>
    public int SoldItems10m(string item) => Count(_soldItems10m, item);

    public int SoldItems1d(string item) => Count(_soldItems1d, item);

    /// <summary>Adds a sale to a log, and drops those that are too old.</summary>
    private static List<OrderedMap> WithSale(List<OrderedMap> log, long window, string item, int amount)
    {
        var now = WQTime.CurrentUnix();
        log.Add(new OrderedMap { ["item"] = item, ["amount"] = amount, ["time"] = now });
        return log.FindAll(sale => QXUtil.GetOrDefault(sale, "time", 0L) > now - window);
    }

    private static int Count(List<OrderedMap> log, string item) =>
        log.Where(sale => QXUtil.GetOrDefault(sale, "item", "") == item).Sum(static sale => QXUtil.GetOrDefault(sale, "amount", 1));
}
