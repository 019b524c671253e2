namespace Economy;

/// <summary>Reads what the economy service answers. Amounts of currencies come as lists in the order of the currencies' codes.</summary>
public static class Parser
{
    public static Catalog ParseCatalog(OrderedMap data, IReadOnlyList<string> currencyCodes) => new(
        data.GetRecords("categories", static one => new Category
        {
            Code = one.GetString("category_code") ?? "", XData = one.GetDictionary("x_data"),
            Name = one.GetString("name"), Description = one.GetString("description"),
        }),
        data.GetRecords("campaigns", static one => new Campaign
        {
            Code = one.GetString("campaign_code") ?? "", XData = one.GetDictionary("x_data"),
            Name = one.GetString("name"), Description = one.GetString("description"),
            ReleasesAt = one.OptDateTime("releases_at", DateTime.MinValue), ExpiresAt = one.OptDateTime("expires_at", DateTime.MaxValue),
        }),
        data.GetRecords("original_items", one => Item.Parse(one, isOriginal: true, currencyCodes)),
        data.GetRecords("override_items", one => Item.Parse(one, isOriginal: false, currencyCodes)),
        data.GetRecords("experiments", Experiment.Parse));

    /// <param name="key">The beginning of the price's keys, such as "unit_price".</param>
    public static Price? ParseIAPPrice(OrderedMap data, string key) =>
        data.GetString(key + "_currency_code") is { } currency ? new Price(data.OptDecimal(key + "_amount", 0), currency) : null;

    public static IReadOnlyList<Price>? ParseVirtualPrices(OrderedMap data, string key, IReadOnlyList<string> currencyCodes) =>
        data.GetLongList(key)?.Zip(currencyCodes, static (amount, code) => new Price(amount, code)).ToList();

    /// <param name="prefix">"original_" for an offer without its promotion.</param>
    public static IReadOnlyList<AccountAdjustmentRecord> ParseAdjustments(OrderedMap data, IReadOnlyList<string> currencyCodes, string prefix = "") =>
    [
        .. ParseCurrencyAdjustments(data.GetList(prefix + "virtual_currency_adjustments"), currencyCodes),
        .. ParseGoodAdjustments(data.GetList(prefix + "good_adjustments")),
        .. (data.GetDictionary(prefix + "good_adjustment_expiries") ?? []).Where(static one => one.Value is long and >= 0)
            .Select(static one => AccountAdjustmentRecord.Good(one.Key, 1, (long)one.Value!)),
    ];

    public static IEnumerable<AccountAdjustmentRecord> ParseCurrencyAdjustments(System.Collections.IList? amounts, IReadOnlyList<string> currencyCodes) =>
        (amounts?.Cast<object?>() ?? []).Zip(currencyCodes)
            .Where(static one => one.First is long and not 0)
            .Select(static one => AccountAdjustmentRecord.Currency(one.Second, (long)one.First!));

    /// <summary>Each is an object with the good's code as its only key.</summary>
    public static IEnumerable<AccountAdjustmentRecord> ParseGoodAdjustments(System.Collections.IList? goods)
    {
        foreach (var good in goods?.OfType<OrderedMap>().Where(static one => one.Count == 1) ?? [])
        {
            var (code, value) = good.GetAt(0);
            if (value is long amount)
                yield return AccountAdjustmentRecord.Good(code, amount);
            else if (value is OrderedMap more)
                yield return AccountAdjustmentRecord.Good(code, more.OptLong("qty", 0), more.OptLong("expiry_seconds", 0));
        }
    }

    /// <summary>Writes adjustments in the same form in which they are read here.</summary>
    public static void AddAdjustmentsToJson(IReadOnlyCollection<AccountAdjustmentRecord> adjustments, OrderedMap data, IReadOnlyList<string> currencyCodes)
    {
        data["virtual_currency_adjustments"] = CurrencyAmounts(adjustments, currencyCodes).ToList();
        data["good_adjustments"] = adjustments.Where(static one => one.IsGoodAdjustment()).Select(static one =>
        {
            var good = new OrderedMap { ["qty"] = one.GetAmountPlusOrMinus() };
            if (one.Duration > 0)
                good["expiry_seconds"] = one.Duration;
            return new OrderedMap { [one.Code] = good };
        }).ToList();
    }

    /// <summary>Reads as many currencies as all three lists of names have.</summary>
    public static IReadOnlyList<Currency> ParseCurrencies(OrderedMap data)
    {
        var config = data.GetDictionary("virtual_currency_config");
        if (config.GetStringList("codes") is not { } codes
            || config.GetStringList("singular_names") is not { } singular
            || config.GetStringList("plural_names") is not { } plural)
            return [];
        var count = config.GetInt("number_of_virtual_currencies");
        return [.. codes.Zip(singular, plural).Take(count).Select(static one => new Currency(one.First, one.Second, one.Third))];
    }

    public static IReadOnlyList<Good> ParseGoods(OrderedMap data) => data.GetRecords("goods", ParseGood);

    public static GameConfigData? ParseGameConfig(OrderedMap? data) =>
        data.GetDictionary("game_config") is { } config ? new GameConfigData(config, data.GetString("game_config_signature")) : null;

    public static Stereotype GetStereotype(string? name) => ParseName(name, Stereotype.Purchasable);

    /// <summary>Null when it holds no player, or one that the service didn't sign.</summary>
    public static PlayerData? ParsePlayerData(OrderedMap? data, IEnumerable<string> currencyCodes, Signatures signatures)
    {
        if (data.GetDictionary("player") is not { } player)
            return null;
        var balances = player.GetLongList("balance") ?? [];
        var read = new PlayerData
        {
            KeyedBalances = new OrderedDictionary<string, long>(currencyCodes.Zip(balances, KeyValuePair.Create)),
            Inventory = ReadCounts(player.GetDictionary("inventory")),
            InventoryExpiries = ReadDates(player.GetDictionary("inventory_expiries")),
            Cohorts =
            [
                .. (data.GetDictionary("active_cohorts") ?? []).Where(static one => one.Value is string)
                    .Select(static one => new Cohort(one.Key, (string)one.Value!)),
            ],
        };
        if (Signatures.IsSame(signatures.OfBalances(balances), player.GetString("balance_signature"))
            && Signatures.IsSame(signatures.OfInventory(read.Inventory), player.GetString("inventory_signature"))
            && Signatures.IsSame(signatures.OfExpiries(read.InventoryExpiries), player.GetString("inventory_expiries_signature")))
            return read;
        Log.Warning("An account came that the service didn't sign");
        return null;
    }

    /// <summary>Null when the answer has no messages in it. A message that brings something must be signed.</summary>
    public static IReadOnlyList<PlayerMessage>? ParsePlayerMessages(OrderedMap data, IReadOnlyList<string> currencyCodes, Signatures signatures) =>
        data.GetDictionary("player").GetDictionary("player_messages") is not { } messages ? null :
        [
            .. messages.Where(static one => one.Value is OrderedMap)
                .Select(one => DictionaryUtils.ReadOr(null, () => ParsePlayerMessage(one.Key, (OrderedMap)one.Value!, currencyCodes, signatures)))
                .OfType<PlayerMessage>(),
        ];

    public static IReadOnlyList<TransactionRecord> ParseRealMoneyPurchases(OrderedMap data, IReadOnlyList<string> currencyCodes, Signatures signatures) =>
        data.GetDictionary("player").GetRecords("transactions", one =>
            RealMoneyPurchase.Parse(one) is { } purchase ? ParseTransaction(one, currencyCodes, signatures, purchase) : null);

    /// <summary>Null when the service didn't sign it.</summary>
    public static TransactionRecord? ParseTransaction(OrderedMap? data, IReadOnlyList<string> currencyCodes, Signatures signatures, Purchase? purchase = null)
    {
        if (data.GetString("transaction_identifier") is not { } id)
            return null;
        var adjustments = ParseAdjustments(data!, currencyCodes);
        if (!Signatures.IsSame(signatures.OfTransaction(id, adjustments, currencyCodes), data.GetString("transaction_verification_signature")))
        {
            Log.Warning("A transaction came that the service didn't sign");
            return null;
        }
        return new TransactionRecord
        {
            TransactionIdentifier = id,
            Date = data.GetDateTime("occurred_at"),
            Status = TransactionStatus.Finished,
            AdjustmentRecords = adjustments,
            Purchase = purchase,
            Reason = data.OptString("reason", ""),
            Checkpoint = data.GetInt("checkpoint"),
            Track = data.GetInt("track"),
            EconomyDigest = data.GetString("economy_digest"),
        };
    }

    /// <summary>The amounts in the order of the currencies; 0 for those that don't change.</summary>
    internal static IEnumerable<long> CurrencyAmounts(IReadOnlyCollection<AccountAdjustmentRecord> adjustments, IEnumerable<string> currencyCodes) =>
        currencyCodes.Select(code => adjustments.FirstOrDefault(one => one.IsCurrencyAdjustment() && one.Code == code)?.GetAmountPlusOrMinus() ?? 0);

    internal static OrderedDictionary<string, long> ReadCounts(OrderedMap? data) =>
        new((data ?? []).Where(static one => one.Value is long).Select(static one => KeyValuePair.Create(one.Key, (long)one.Value!)));

    internal static OrderedDictionary<string, DateTime> ReadDates(OrderedMap? data) =>
        new((data ?? []).Where(static one => one.Value is string)
            .Select(static one => KeyValuePair.Create(one.Key, DateUtils.DateFromISO8601((string)one.Value!))));

    private static Good? ParseGood(OrderedMap data)
    {
        if (data.GetString("good_code") is not { Length: > 0 } code)
            return null;
        var isDeleted = data.OptDateTime("deleted_at", DateTime.MinValue) != DateTime.MinValue;
        return new Good(
            code, data.GetString("name"), data.GetDictionary("x_data"), data.GetBool("durable"), data.OptString("good_type", "custom"), isDeleted);
    }

    private static PlayerMessage? ParsePlayerMessage(string code, OrderedMap data, IReadOnlyList<string> currencyCodes, Signatures signatures)
    {
        var type = data.GetString("type");
        var message = new PlayerMessage
        {
            Code = code,
            Type = type == "manual_adjustment" ? PlayerMessageType.ManualAdustment : ParseName(type, PlayerMessageType.None),
            Date = data.GetDateTime("date"),
            Title = data.GetString("title"),
            Message = data.GetString("message"),
            SenderSnid = (Snid)data.OptInt("sending_player_snid", 0) is var snid && Enum.IsDefined(snid) ? snid : Snid.None,
            SenderQid = data.GetString("sending_player_qid"),
            CurrencyAdjustments = [.. ParseCurrencyAdjustments(data.GetList("virtual_currency_adjustments"), currencyCodes)],
            GoodAdjustments = [.. ParseGoodAdjustments(data.GetList("good_adjustments"))],
            EconomyDigest = data.GetString("economy_digest"),
        };
        // Currencies and goods are signed each in their own part, so their order among each other doesn't matter.
        var all = message.GetAllAdjustments();
        var isSound = all.Count == 0
            || Signatures.IsSame(signatures.OfTransaction(code, all, currencyCodes), data.GetString("transaction_verification_signature"));
        return isSound ? message : null;
    }

    /// <summary>The service writes "player_gift" for PlayerGift.</summary>
    private static T ParseName<T>(string? name, T fallback) where T : struct, Enum =>
        name is { Length: > 0 } && char.IsAsciiLetter(name[0]) && Enum.TryParse<T>(name.Replace("_", ""), ignoreCase: true, out var value) ? value : fallback;
}
