namespace Economy;

/// <summary>The player's account as the service last reported it, with the changes made here since then.</summary>
public sealed class PlayerData
{
    public OrderedDictionary<string, long> KeyedBalances { get; init; } = [];

    public OrderedDictionary<string, long> Inventory { get; init; } = [];

    /// <summary>When the loan of each good ends.</summary>
    public OrderedDictionary<string, DateTime> InventoryExpiries { get; init; } = [];

    public IReadOnlyList<Cohort> Cohorts { get; init; } = [];

    /// <summary>How much the player has of a currency or a good.</summary>
    public long this[string code] => KeyedBalances.TryGetValue(code, out var balance) ? balance : Inventory.GetValueOrDefault(code);

    public void Adjust(IEnumerable<AccountAdjustmentRecord> adjustments)
    {
        foreach (var one in adjustments)
        {
            if (one.IsCurrencyAdjustment())
                KeyedBalances[one.Code] = KeyedBalances.GetValueOrDefault(one.Code) + one.GetAmountPlusOrMinus();
            else if (one.Duration != 0)
            {
                // A loan that has already run out doesn't shorten the next one.
                var isLent = InventoryExpiries.TryGetValue(one.Code, out var expiry) && expiry > Clock.UtcNow;
                InventoryExpiries[one.Code] = (isLent ? expiry : Clock.UtcNow).AddSeconds(one.Duration);
            }
            else
                Inventory[one.Code] = Inventory.GetValueOrDefault(one.Code) + one.GetAmountPlusOrMinus();
        }
    }

    public OrderedMap ToDictionary() => new()
    {
        ["balances"] = Map(KeyedBalances, static balance => balance),
        ["inventory"] = Map(Inventory, static count => count),
        ["inventoryExpiries"] = Map(InventoryExpiries, static date => DateUtils.DateToISO8601(date)),
        ["cohorts"] = Cohorts.Select(static one => one.ToDictionary()).ToList(),
    };

    public static PlayerData FromDictionary(OrderedMap? saved) => new()
    {
        KeyedBalances = Parser.ReadCounts(saved.GetDictionary("balances")),
        Inventory = Parser.ReadCounts(saved.GetDictionary("inventory")),
        InventoryExpiries = Parser.ReadDates(saved.GetDictionary("inventoryExpiries")),
        Cohorts = saved.GetRecords("cohorts", Cohort.FromDictionary),
    };

    private static OrderedMap Map<T>(OrderedDictionary<string, T> entries, Func<T, object?> write) =>
        new(entries.Select(one => KeyValuePair.Create(one.Key, write(one.Value))));
}
