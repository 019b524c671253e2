namespace Economy;

/// <summary>
/// Sells what an online catalogue offers. Whatever breaks on the way, the player has paid once and got the goods once, or neither: each step
/// is written down with the saved game, and each can be done again.
/// </summary>
/// <param name="receiptKey">Shared with the service.</param>
/// <param name="folder">Where the last catalogue is kept.</param>
public sealed partial class EconomyManager(string receiptKey, string folder, IEconomyService service, IStoreFront store, IEconomyGame game) : IStoreFrontListener
{
    private const double SecondsBetweenLooks = 60.0;

    private readonly Signatures signatures = new(receiptKey);
    private readonly CatalogFile file = new(Path.Combine(folder, "catalog.economy.db.txt"), new Signatures(receiptKey));
    private bool isFetched, isFetching;
    private double nextLook;

    public Catalog Catalog { get; private set; } = Catalog.Empty;

    public void Startup()
    {
        Catalog = file.Read();
        if (Catalog.Items.Count > 0)
            game.OnCatalogChanged();
        FetchStartupData();
        nextLook = Clock.RealTime + SecondsBetweenLooks;
        store.Startup(this);
    }

    /// <summary>Belongs into the saved game.</summary>
    public OrderedMap Write() => new()
    {
        ["purchases"] = purchases.Values.Select(static purchase => purchase.Write()).ToList(),
        ["transactions"] = transactions.ConvertAll(static one => one.Write()),
        ["account"] = Account.Write(),
    };

    public void Read(OrderedMap saved)
    {
        purchases.Clear();
        foreach (var purchase in Records("purchases").Select(RealMoneyPurchase.Read).OfType<RealMoneyPurchase>())
            purchases[purchase.Receipt.TransactionId] = purchase;
        transactions.Clear();
        transactions.AddRange(Records("transactions").Select(VirtualTransaction.Read).OfType<VirtualTransaction>());
        Account = Account.Read(saved.GetValueOrDefault("account") as OrderedMap ?? []);

        IEnumerable<OrderedMap> Records(string key) => (saved.GetValueOrDefault(key) as List<object?> ?? []).OfType<OrderedMap>();
    }

    /// <summary>Once a frame: what got stuck goes on now and then.</summary>
    public void Update()
    {
        if (Clock.RealTime < nextLook)
            return;
        nextLook = Clock.RealTime + SecondsBetweenLooks;
        if (!isFetched)
            FetchStartupData();
        foreach (var purchase in purchases.Values.ToList())
            Advance(purchase);
        SendTransactions();
    }

    private void FetchStartupData()
    {
        if (isFetching)
            return;
        isFetching = true;
        service.Call("VirtualGoods.getStartupData", [], answer =>
        {
            isFetching = false;
            if (answer.Data is not { } data || !IsTrusted(data) || new Catalog(data) is not { Currencies.Count: > 0 } catalog)
                return;
            isFetched = true;
            Catalog = catalog;
            file.Write(catalog);
            if (Account.Read(data, catalog, signatures) is { } account)
                Take(account);
            game.OnCatalogChanged();
        });
    }

    private bool IsTrusted(OrderedMap data)
    {
        if (Signatures.IsSame(signatures.OfConfiguration(data.GetValueOrDefault("game_config") as OrderedMap ?? []), data.GetValueOrDefault("game_config_signature") as string))
            return true;
        Log.Warning("A catalogue came that the service didn't sign");
        return false;
    }
}
