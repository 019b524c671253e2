namespace Economy;

/// <summary>
/// Sells what an online catalogue offers. Whatever goes wrong, the player pays once and gets the goods
/// once, or neither: each step is saved with the game, and each can be repeated.
/// </summary>
/// <param name="folder">Where the last catalogue is kept.</param>
public sealed partial class EconomyManager(
    EconomyConfiguration configuration, string folder, IEconomyService service, IStoreFront store, IEconomyGame game) : IStoreFrontListener
{
    // In seconds. Only developers may ask more often.
    private const double LeastSync = 600, LeastFullSync = 1800, LeastSending = 60, CounterInterval = 180, SecondsUntilKept = 5;

    private readonly Signatures signatures = new(configuration.ClientReceiptKey);
    private readonly EconomyStatistics statistics = new(configuration, service);
    private readonly ShopFile file = new(
        Path.Combine(folder, "catalog.economy.db.txt"), new Signatures(configuration.ClientReceiptKey), configuration.DeviceLanguage);
    private readonly EconomyTimer sender = new(), sync = new(), counterSender = new(), keeper = new();
    private ShopData shop = ShopData.Empty;
    private string? login;
    private bool isFetched, isFetching, isSyncing;
    private double lastFullSync;
    private TimeSpan serverTimeOffset;

    /// <summary>Counts the starts. Answers to an earlier one are ignored.</summary>
    private int run;

    public Catalog Catalog => shop.Catalog;

    public IReadOnlyList<Currency> Currencies => shop.Currencies;

    public IReadOnlyList<Good> Goods => shop.Goods;

    /// <summary>The service's time; the device's own until the service has sent it.</summary>
    public DateTime ServerTime => Clock.UtcNow + serverTimeOffset;

    /// <summary>False when all goods of an item are lasting ones that the player already has.</summary>
    public bool ShouldOfferForPurchase(Item item) => item.GetGoodAdjustments() is not { Count: > 0 } goods
        || goods.Exists(one => Goods.FirstOrDefault(good => good.Code == one.Code) is not { IsDurable: true } || Account[one.Code] == 0);

    /// <summary>Reads the last catalogue in the background, for the next <see cref="Startup"/>.</summary>
    public Task ReadAhead() => file.ReadAhead();

    /// <param name="lastSyncedCheckpoint">The last checkpoint that the game has saved. Without one, every transaction is committed at once.</param>
    public void Startup(int lastSyncedCheckpoint = NoCheckpoint)
    {
        Stop();
        statistics.Startup("initiated");
        shop = file.Read();
        if (shop.GameConfig.RawData.Count == 0)
            shop = shop with { GameConfig = configuration.GameConfig };
        WelcomePlayer();
        BeginCheckpoints(lastSyncedCheckpoint);
        if (Currencies.Count > 0)
        {
            statistics.Startup("success");
            game.OnCatalogChanged();
        }
        StartSender(LeastSending);
        StartTimer(sync, configuration.SyncInterval, LeastSync);
        counterSender.Start(CounterInterval);
        lastFullSync = Clock.RealTime;
        FetchStartupData();
        store.Startup(this);
        store.UpdateItemPrices(Catalog.GetAllItemSkus());
    }

    /// <summary>Stops asking the service. Answers that are still due are ignored, and the same is asked again after the next start.</summary>
    public void Stop()
    {
        run++;
        isFetched = false;
        isFetching = false;
        isSyncing = false;
        isSending = false;
        isSendingCounters = false;
        request = null;
        pay = null;
        underWay.Clear();
        StopSyncTimer();
        sender.Stop();
        counterSender.Stop();
        poll.Stop();
        handling.Stop();
        KeepShop();
        file.Finish();
    }

    public void StopSyncTimer() => sync.Stop();

    /// <summary>Forgets the player and the catalogue, but nothing that was paid with money. The next start fetches everything again.</summary>
    public void ClearAllData()
    {
        statistics.Exception("clearData");
        Stop();
        ForgetAccount();
        shop = ShopData.Empty;
        file.Keep(shop);
        game.OnChanged();
    }

    /// <summary>The data that belongs in the saved game.</summary>
    public OrderedMap Write() => new()
    {
        ["loginIdentification"] = login,
        ["purchases"] = purchases.Values.Select(static one => one.ToDictionary()).ToList(),
        ["transactions"] = transactions.ConvertAll(static one => one.ToDictionary()),
        ["account"] = Account.ToDictionary(),
        ["track"] = track,
        ["messages"] = messages.ConvertAll(static one => one.ToDictionary()),
        ["counters"] = new CountersCollection(sentCounters, counters).ToDictionary(),
    };

    public void Read(OrderedMap saved)
    {
        login = saved.GetString("loginIdentification");
        purchases.Clear();
        var kept = saved.GetRecords("purchases", TransactionRecord.FromDictionary);
        foreach (var purchase in kept.Where(static one => one.Purchase is RealMoneyPurchase { ItemSku: not null }))
            purchases[purchase.TransactionIdentifier] = purchase;
        transactions.Clear();
        transactions.AddRange(saved.GetRecords("transactions", TransactionRecord.FromDictionary));
        Account = DictionaryUtils.ReadOr(null, () => PlayerData.FromDictionary(saved.GetDictionary("account"))) ?? new PlayerData();
        track = saved.GetInt("track");
        messages = saved.GetRecords("messages", PlayerMessage.FromDictionary);
        (counters, sentCounters) = (CountersCollection.FromDictionary(saved.GetDictionary("counters")), new CountersCollection());
    }

    /// <summary>Call this once a frame. It also tries again whatever got stuck.</summary>
    public void Update()
    {
        if (sender.IsDue())
        {
            if (!isFetched)
                FetchStartupData();
            foreach (var purchase in purchases.Values.ToList())
                Advance(purchase);
            SendTransactions();
        }
        if (sync.IsDue())
            Synchronise();
        if (counterSender.IsDue())
            SendCounters();
        if (keeper.IsDue())
            KeepShop();
        if (screening.IsDue())
            pay?.Invoke();
        if (handling.IsDue())
            WarnOfSilence();
        if (poll.IsDue())
            LookForAwaited();
    }

    void IStoreFrontListener.OnItemInfo(IReadOnlyCollection<StoreItemInfo> items)
    {
        var bySku = Catalog.AllItems.ToLookup(static item => item.Sku);
        var byOriginalSku = Catalog.AllItems.ToLookup(static item => item.OriginalSku);
        foreach (var info in items)
        {
            foreach (var item in bySku[info.ItemSku])
            {
                if (info.LocalizedName is { } name)
                    item.SetLocalizedNameFromPaymentSource(name);
                if (info.LocalizedDescription is { } description)
                    item.SetLocalizedDescriptionFromPaymentSource(description);
                if (info.LocalizedPrice is { } price)
                    item.SetLocalizedPriceFromPaymentSource(price);
            }
            // It may also be the price of another item without its promotion.
            if (info.LocalizedPrice is { } original)
                foreach (var promoted in byOriginalSku[info.ItemSku])
                    promoted.SetOriginalLocalizedPriceFromPaymentSource(original);
        }
        keeper.Start(SecondsUntilKept);
        game.OnCatalogChanged();
    }

    /// <summary>Writes the catalogue if it has changed. The news of a start arrive in several parts and are written together.</summary>
    private void KeepShop()
    {
        if (keeper.IsRunning)
            file.Keep(shop);
        keeper.Stop();
    }

    private void StartTimer(EconomyTimer timer, double interval, double least) =>
        timer.Start(configuration.IsDeveloperMode || interval < 0 ? interval : Math.Max(interval, least));

    /// <summary>Uses the interval that the service wants.</summary>
    private void StartSender(double least)
    {
        var interval = shop.GameConfig.TransactionSenderInterval() / 1000.0;
        StartTimer(sender, interval > 0 ? interval : LeastSending, least);
    }

    /// <summary>Forgets the account if it belongs to another player. Purchases for money stay, because the money is in the same saved game.</summary>
    private void WelcomePlayer()
    {
        var now = configuration.LoginIdentification;
        if (login is null)
            statistics.Startup("newUser");
        else if (login == now || IsUnknown(login) || IsUnknown(now))
            statistics.Startup("existingUser");
        else
        {
            ForgetAccount();
            statistics.Startup("differentUser");
        }
        if (login is null || !IsUnknown(now))
            login = now;
    }

    private static bool IsUnknown(string name) => name.StartsWith(EconomyConfiguration.UnknownLogin, StringComparison.Ordinal);

    private void ForgetAccount()
    {
        transactions.Clear();
        (Account, messages, track) = (new PlayerData(), [], NoCheckpoint);
        (counters, sentCounters) = (new CountersCollection(), new CountersCollection());
    }

    /// <summary>Updates the account, but not while transactions are being sent: the answer would be older than theirs.</summary>
    private void Synchronise()
    {
        if (isSending)
            return;
        var interval = configuration.FullSyncThreshold;
        if (Clock.RealTime - lastFullSync >= (configuration.IsDeveloperMode ? interval : Math.Max(interval, LeastFullSync)))
        {
            FetchStartupData();
            return;
        }
        isSyncing = true;
        FetchPlayerDetails(result =>
        {
            isSyncing = false;
            Tell(result, isFull: false);
        });
    }

    private void FetchStartupData()
    {
        if (isFetching)
            return;
        isFetching = isSyncing = true;
        statistics.Fetch("fetchStartupData");
        var question = CatalogQuestion();
        if (configuration.PushNotificationToken is { } contact)
            question["contactToken"] = contact;
        var before = changes;
        Call("VirtualGoods.getStartupData", AccountQuestion(question), answer =>
        {
            isFetching = isSyncing = false;
            var result = TakeStartupData(answer, before);
            statistics.Fetch("fetchStartupData", result);
            if (result == EconomyErrorCode.None)
            {
                if (!isFetched)
                    statistics.Startup("success");
                (isFetched, DidOfflineAccountCreation, lastFullSync) = (true, false, Clock.RealTime);
                store.UpdateItemPrices(Catalog.GetAllItemSkus());
            }
            else if (Currencies.Count == 0 && !DoOfflineStartup())
                statistics.Startup("failure", $"{result}");
            Tell(result, isFull: true);
        });
    }

    private void Tell(EconomyErrorCode result, bool isFull)
    {
        if (result == EconomyErrorCode.None)
            game.OnSync(isFull);
        else
            game.OnSyncFailed(result);
    }

    private EconomyErrorCode TakeStartupData(EconomyAnswer answer, int askedAfter)
    {
        if (answer.ErrorCode != 0)
            return answer.ErrorCode == 404 ? EconomyErrorCode.DeveloperError : EconomyErrorCode.ServerCommunicationError;
        if (answer.Data is not { } data)
            return EconomyErrorCode.ParseError;
        if (!IsTrusted(data))
            return EconomyErrorCode.ServerCommunicationError;
        if (DictionaryUtils.ReadOr(null, () => shop.With(data)) is not { Currencies.Count: > 0 } next)
            return EconomyErrorCode.ParseError;
        var before = shop;
        shop = configuration.DisableGoods ? next with { Goods = [] } : next;
        if (shop.GameConfig.TransactionSenderInterval() != before.GameConfig.TransactionSenderInterval())
            StartSender(0);
        if (data.GetDictionary("player") is not null && !TakePlayer(data, askedAfter))
        {
            shop = before with { GameConfig = shop.GameConfig };
            return EconomyErrorCode.ServerCommunicationError;
        }
        keeper.Start(SecondsUntilKept);
        if (data.GetString("serverTime") is { } time)
            serverTimeOffset = DictionaryUtils.ReadOr(serverTimeOffset, () => DateUtils.DateFromISO8601(time) - Clock.UtcNow);
        game.OnCatalogChanged();
        return EconomyErrorCode.None;
    }

    /// <summary>The setting that turns signatures off is ignored, since a forger could send it.</summary>
    private bool IsTrusted(OrderedMap data)
    {
        if (Parser.ParseGameConfig(data) is { } config && Signatures.IsSame(signatures.OfConfiguration(config.RawData), config.GameConfigSignature))
            return true;
        Log.Warning("A catalogue came that the service didn't sign");
        statistics.Exception("signatureError", "gameConfigData");
        return false;
    }

    /// <summary>Null when it can't be read or isn't signed.</summary>
    private TransactionRecord? ReadTransaction(OrderedMap? data) =>
        DictionaryUtils.ReadOr(null, () => Parser.ParseTransaction(data, shop.CurrencyCodes, signatures));

    private void Call(string method, OrderedMap parameters, Action<EconomyAnswer> answered)
    {
        var own = run;
        service.Call(method, configuration.AddBasicRequestParameters(parameters), answer =>
        {
            if (own == run)
                answered(answer);
        });
    }
}
