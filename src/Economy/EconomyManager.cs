namespace Economy;

/// <summary>
/// Sells what an online catalogue offers. Whatever breaks on the way, the player has paid once and got the goods once, or neither: each step
/// is written down with the saved game, and each can be done again.
/// </summary>
/// <param name="folder">Where the last catalogue is kept.</param>
public sealed partial class EconomyManager(EconomyConfiguration configuration, string folder, IEconomyService service, IStoreFront store, IEconomyGame game) : IStoreFrontListener
{
    private const double SecondsBetweenLooks = 60.0;

    private readonly Signatures signatures = new(configuration.ClientReceiptKey);
    private readonly ShopFile file = new(Path.Combine(folder, "catalog.economy.db.txt"), new Signatures(configuration.ClientReceiptKey), configuration.DeviceLanguage);
    private ShopData shop = ShopData.Empty;
    private bool isFetched, isFetching;
    private double nextLook;
    private TimeSpan serverTimeOffset;

    public Catalog Catalog => shop.Catalog;

    public IReadOnlyList<Currency> Currencies => shop.Currencies;

    public IReadOnlyList<Good> Goods => shop.Goods;

    /// <summary>The service's clock, as far as it has told it.</summary>
    public DateTime ServerTime => Clock.UtcNow + serverTimeOffset;

    /// <summary>Nobody needs the same lasting thing twice.</summary>
    public bool ShouldOfferForPurchase(Item item) => item.Adjustments.Where(static one => one.IsGoodAdjustment()).ToList() is not { Count: > 0 } goods
        || goods.Exists(one => Goods.FirstOrDefault(good => good.Code == one.Code) is not { IsDurable: true } || Account[one.Code] == 0);

    public void Startup()
    {
        shop = file.Read();
        if (Catalog.Items.Count > 0)
            game.OnCatalogChanged();
        Count("startup", "initiated", sampleRate: 0.01);
        FetchStartupData();
        nextLook = Clock.RealTime + SecondsBetweenLooks;
        store.Startup(this);
        store.UpdateItemPrices(Catalog.GetAllItemSkus());
    }

    /// <summary>Belongs into the saved game.</summary>
    public OrderedMap Write() => new()
    {
        ["purchases"] = purchases.Values.Select(static one => one.ToDictionary()).ToList(),
        ["transactions"] = transactions.ConvertAll(static one => one.ToDictionary()),
        ["account"] = Account.ToDictionary(),
        ["messages"] = messages.ConvertAll(static one => one.ToDictionary()),
        ["counters"] = counters.ToDictionary(),
    };

    public void Read(OrderedMap saved)
    {
        purchases.Clear();
        foreach (var purchase in saved.GetRecords("purchases", TransactionRecord.FromDictionary).Where(static one => one.Purchase is RealMoneyPurchase { ItemSku: not null }))
            purchases[purchase.TransactionIdentifier] = purchase;
        transactions.Clear();
        transactions.AddRange(saved.GetRecords("transactions", TransactionRecord.FromDictionary));
        Account = DictionaryUtils.ReadOr(null, () => PlayerData.FromDictionary(saved.GetDictionary("account"))) ?? new PlayerData();
        messages = saved.GetRecords("messages", PlayerMessage.FromDictionary);
        counters = CountersCollection.FromDictionary(saved.GetDictionary("counters"));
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
        SendCounters();
    }

    void IStoreFrontListener.OnItemInfo(IReadOnlyCollection<StoreItemInfo> items)
    {
        var bySku = Catalog.AllItems.ToLookup(static item => item.Sku);
        foreach (var info in items)
            foreach (var item in bySku[info.ItemSku])
            {
                if (info.LocalizedName is { } name)
                    item.SetLocalizedNameFromPaymentSource(name);
                if (info.LocalizedDescription is { } description)
                    item.SetLocalizedDescriptionFromPaymentSource(description);
                if (info.LocalizedPrice is { } price)
                    item.SetLocalizedPriceFromPaymentSource(price);
            }
        file.Write(shop);
        game.OnCatalogChanged();
    }

    private void FetchStartupData()
    {
        if (isFetching)
            return;
        isFetching = true;
        var question = new OrderedMap { ["lastCatalogFetchDate"] = DateUtils.DateToISO8601(shop.CatalogTimestamp), ["lastGoodsFetchDate"] = DateUtils.DateToISO8601(shop.GoodsTimestamp) };
        if (configuration.PushNotificationToken is { } contact)
            question["contactToken"] = contact;
        question["acknowledgedPlayerMessages"] = AcknowledgedPlayerMessages;
        Call("VirtualGoods.getStartupData", question, answer =>
        {
            isFetching = false;
            if (!answer.IsGood || !IsTrusted(answer.Data!) || DictionaryUtils.ReadOr(null, () => shop.With(answer.Data!)) is not { Currencies.Count: > 0 } next)
                return;
            isFetched = true;
            shop = next;
            file.Write(shop);
            TakePlayer(answer.Data!);
            if (answer.Data.GetString("serverTime") is { } time)
                serverTimeOffset = DictionaryUtils.ReadOr(serverTimeOffset, () => DateUtils.DateFromISO8601(time) - Clock.UtcNow);
            Count("startup", "success", sampleRate: 0.01);
            game.OnCatalogChanged();
            store.UpdateItemPrices(Catalog.GetAllItemSkus());
        });
    }

    /// <summary>The switch that turns signatures off doesn't count: whoever sends it would need none.</summary>
    private bool IsTrusted(OrderedMap data)
    {
        if (Parser.ParseGameConfig(data) is { } config && Signatures.IsSame(signatures.OfConfiguration(config.RawData), config.GameConfigSignature))
            return true;
        Log.Warning("A catalogue came that the service didn't sign");
        Count("signatureError", "gameConfigData", counter: "economyExceptions");
        return false;
    }

    private void Call(string method, OrderedMap parameters, Action<EconomyAnswer> answered) => service.Call(method, configuration.AddBasicRequestParameters(parameters), answered);
}
