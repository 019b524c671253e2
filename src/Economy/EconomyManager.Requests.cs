namespace Economy;

public sealed partial class EconomyManager
{
    private CountersCollection counters = new(), sentCounters = new();
    private bool isSendingCounters;

    /// <summary>Asks the service what the player has.</summary>
    public void FetchPlayerDetails(Action<EconomyErrorCode>? done = null)
    {
        statistics.Fetch("fetchPlayerDetails");
        var before = changes;
        Call("VirtualGoods.getUserState", AccountQuestion([]), answer =>
        {
            var result = answer.IsGood && TakePlayer(answer.Data!, before) ? EconomyErrorCode.None : EconomyErrorCode.ServerCommunicationError;
            statistics.Fetch("fetchPlayerDetails", result);
            done?.Invoke(result);
        });
    }

    /// <summary>Asks what is new in the catalogue.</summary>
    public void FetchCatalog(Action<EconomyErrorCode>? done = null) => FetchShop("fetchCatalog", "VirtualGoods.getCatalog", done);

    public void FetchCurrenciesAndGoods(Action<EconomyErrorCode>? done = null) =>
        FetchShop("fetchCurrenciesAndGoods", "VirtualGoods.getCurrenciesAndGoods", done);

    /// <summary>Fetches everything that the player ever paid money for.</summary>
    public void FetchRealMoneyPurchaseHistory(Action<EconomyErrorCode, IReadOnlyList<TransactionRecord>> done) =>
        Call("InAppPurchase.getTransactionHistory", new OrderedMap { ["pageSize"] = "1000" }, answer =>
        {
            if (answer.IsGood)
                done(EconomyErrorCode.None, Parser.ParseRealMoneyPurchases(answer.Data!, shop.CurrencyCodes, signatures));
            else
                done(EconomyErrorCode.ServerCommunicationError, []);
        });

    /// <param name="done">Gets what the coupon brought; it is on the account already.</param>
    public void ApplyCoupon(string couponCode, Action<EconomyErrorCode, TransactionRecord?> done)
    {
        var coupon = new OrderedMap
        {
            ["transaction_identifier"] = Guid.NewGuid().ToString(), ["occurred_at"] = DateUtils.DateToISO8601(Clock.UtcNow), ["coupon_code"] = couponCode,
        };
        Call("VirtualGoods.createTransaction", new OrderedMap { ["transaction"] = coupon }, answer =>
        {
            if (answer.ErrorCode != 0)
            {
                // Some services send the reason as their message.
                var isUsed = answer.Data.OptString("error_reason", answer.Message) is "COUPON_CODE_USED_BY_PLAYER" or "COUPON_CODE_USED_UP";
                done(isUsed ? EconomyErrorCode.AlreadyUsedCouponCodeError : EconomyErrorCode.InvalidCouponCodeError, null);
            }
            else if (answer.IsGood && TakePlayer(answer.Data!))
                done(EconomyErrorCode.None, ReadTransaction(answer.Data.GetDictionary("virtual_transaction")));
            else
                done(EconomyErrorCode.ServerCommunicationError, null);
        });
    }

    /// <summary>Asks whether the player may have the incentive.</summary>
    public void PrepareIncentive(Item item, OrderedMap? xData, Action<EconomyErrorCode> done) =>
        Call("VirtualGoods.prepareIncentive", new OrderedMap { ["incentive"] = Incentive(item, xData) }, answer => done(
            answer.ErrorCode != 0 ? EconomyErrorCode.ServerCommunicationError
            : answer.Data.GetBool("prepared") ? EconomyErrorCode.None : EconomyErrorCode.PrepareIncentiveError));

    public void ApplyIncentive(Item item, OrderedMap? xData, Action<EconomyErrorCode> done) =>
        Call("VirtualGoods.createTransaction", new OrderedMap { ["transaction"] = Incentive(item, xData) }, answer => done(
            answer.ErrorCode is 422 or EconomyAnswer.RejectedForGood ? EconomyErrorCode.ApplyIncentiveError
            : answer.IsGood && TakePlayer(answer.Data!) ? EconomyErrorCode.None : EconomyErrorCode.ServerCommunicationError));

    /// <param name="blobKey">The group of attributes to fetch; null for all.</param>
    /// <param name="done">Gets texts by blob and name.</param>
    public void FetchCustomAttributes(string? blobKey, Action<EconomyErrorCode, OrderedMap> done) =>
        Call("VirtualGoods.getCustomAttributes", blobKey is null ? [] : new OrderedMap { ["blobKey"] = blobKey }, answer => TellAttributes(answer, done));

    public void StoreCustomAttributes(string? blobKey, OrderedMap attributes, Action<EconomyErrorCode, OrderedMap> done)
    {
        var blobs = new OrderedMap { [blobKey ?? "default"] = attributes };
        Call("VirtualGoods.setCustomAttributes", new OrderedMap { ["customAttributes"] = blobs }, answer => TellAttributes(answer, done));
    }

    /// <summary>Counts something that the player did today.</summary>
    public void IncrementCounter(string counterType, int value) => IncrementCounter(counterType, value, Clock.LocalNow);

    public void IncrementCounter(string counterType, int value, DateTime date)
    {
        counters.Add(counterType, value, date);
        game.OnChanged();
    }

    private static OrderedMap Incentive(Item item, OrderedMap? xData)
    {
        var sku = item.Sku ?? throw new ArgumentException("Item is null or does not contain sku", nameof(item));
        var incentive = new OrderedMap { ["processor_sku"] = sku, ["variant_code"] = item.VariantCode };
        if (xData is not null)
            incentive["x_data"] = xData;
        return incentive;
    }

    private static void TellAttributes(EconomyAnswer answer, Action<EconomyErrorCode, OrderedMap> done)
    {
        if (answer.ErrorCode != 0)
            done(EconomyErrorCode.ServerCommunicationError, []);
        else if (answer.Data.GetDictionary("custom_attributes") is { } blobs)
            done(EconomyErrorCode.None, new OrderedMap(blobs.Where(static blob => blob.Value is OrderedMap)
                .Select(static blob => KeyValuePair.Create(blob.Key, (object?)TextsOf((OrderedMap)blob.Value!)))));
        else
            done(EconomyErrorCode.ParseError, []);

        static OrderedMap TextsOf(OrderedMap blob) => new(blob.Where(static one => one.Value is string));
    }

    private OrderedMap CatalogQuestion() => new()
    {
        ["lastCatalogFetchDate"] = DateUtils.DateToISO8601(shop.CatalogTimestamp), ["lastGoodsFetchDate"] = DateUtils.DateToISO8601(shop.GoodsTimestamp),
    };

    private void FetchShop(string what, string method, Action<EconomyErrorCode>? done)
    {
        statistics.Fetch(what);
        Call(method, CatalogQuestion(), answer =>
        {
            var result = answer.ErrorCode != 0 ? EconomyErrorCode.ServerCommunicationError : EconomyErrorCode.ParseError;
            if (answer.IsGood && DictionaryUtils.ReadOr(null, () => shop.With(answer.Data!)) is { } next)
            {
                // The settings of this client only come with the start, where they are signed.
                shop = next with { GameConfig = shop.GameConfig, Goods = configuration.DisableGoods ? [] : next.Goods };
                keeper.Start(SecondsUntilKept);
                store.UpdateItemPrices(Catalog.GetAllItemSkus());
                game.OnCatalogChanged();
                result = EconomyErrorCode.None;
            }
            statistics.Fetch(what, result);
            done?.Invoke(result);
        });
    }

    /// <summary>Sends the counters. Those that don't arrive are sent again with the next ones.</summary>
    private void SendCounters()
    {
        if (isSendingCounters || counters.IsEmpty && sentCounters.IsEmpty)
            return;
        isSendingCounters = true;
        (sentCounters, counters) = (new CountersCollection(sentCounters, counters), new CountersCollection());
        Call("VirtualGoods.setPlayerCounters", new OrderedMap { ["playerCounters"] = sentCounters.ToDictionary() }, answer =>
        {
            isSendingCounters = false;
            if (answer.ErrorCode != 0)
                return;
            sentCounters = new CountersCollection();
            game.OnChanged();
        });
    }
}
