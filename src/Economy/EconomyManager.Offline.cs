namespace Economy;

public sealed partial class EconomyManager
{
    private (IReadOnlyCollection<string> Currencies, IReadOnlyDictionary<string, long> Balances, IReadOnlyDictionary<string, long> Goods)? firstAccount;

    /// <summary>
    /// Whether the account was made here because the first start got no answer. The service's own account replaces it as soon as it can be fetched.
    /// </summary>
    public bool DidOfflineAccountCreation { get; private set; }

    /// <summary>Lets new players begin even if the service has never answered.</summary>
    /// <param name="currencyCodes">In the order in which the service lists amounts.</param>
    public void AllowOfflineAccountCreation(
        IReadOnlyCollection<string> currencyCodes,
        IReadOnlyDictionary<string, long> initialCurrencyGrants, IReadOnlyDictionary<string, long> initialGoodGrants) =>
        firstAccount = (currencyCodes, initialCurrencyGrants, initialGoodGrants);

    public void DisallowOfflineAccountCreation() => firstAccount = null;

    private bool DoOfflineStartup()
    {
        if (firstAccount is not { } first)
            return false;
        var currencies = first.Currencies.Select(static (code, i) => new Currency(code, $"currency-{i}", $"currency-{i}"));
        shop = new ShopData(Catalog, [.. currencies], Goods, shop.GameConfig);
        file.Keep(shop);
        Account = new PlayerData { KeyedBalances = new(first.Balances), Inventory = new(first.Goods) };
        DidOfflineAccountCreation = true;
        statistics.Startup("success");
        game.OnChanged();
        return true;
    }
}
