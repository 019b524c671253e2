namespace Economy;

/// <summary>How much of each currency and good the service holds for the player.</summary>
public sealed class Account
{
    private readonly OrderedDictionary<string, long> amounts = [];

    public long this[string code] => amounts.GetValueOrDefault(code);

    public void Apply(IEnumerable<Adjustment> adjustments)
    {
        foreach (var one in adjustments)
            amounts[one.Code] = this[one.Code] + one.Amount;
    }

    /// <summary>Null for an answer that the service didn't sign, or that holds no player.</summary>
    internal static Account? Read(OrderedMap data, Catalog catalog, Signatures signatures)
    {
        if (data.GetValueOrDefault("player") is not OrderedMap player || player.GetValueOrDefault("balance") is not List<object?> balances)
            return null;
        var goods = (player.GetValueOrDefault("inventory") as OrderedMap ?? []).Where(static good => good.Value is long).ToDictionary(static good => good.Key, static good => (long)good.Value!);
        if (!Signatures.IsSame(signatures.OfBalances(balances.OfType<long>()), player.GetValueOrDefault("balance_signature") as string)
            || !Signatures.IsSame(signatures.OfInventory(goods), player.GetValueOrDefault("inventory_signature") as string))
            return null;
        var account = new Account();
        foreach (var (currency, balance) in catalog.Currencies.Zip(balances.OfType<long>()))
            account.amounts[currency] = balance;
        foreach (var (good, count) in goods)
            account.amounts[good] = count;
        return account;
    }

    internal OrderedMap Write() => new(amounts.Select(static one => KeyValuePair.Create(one.Key, (object?)one.Value)));

    internal static Account Read(OrderedMap saved)
    {
        var account = new Account();
        foreach (var (code, amount) in saved)
            if (amount is long count)
                account.amounts[code] = count;
        return account;
    }
}
