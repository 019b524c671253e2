using System.Security.Cryptography;
using System.Text;
using Economy;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Stands in for the online shop's service, with a catalogue that a designer edits and a ledger of who owns which receipt.</summary>
/// <param name="player">Returns the id of the player on this computer.</param>
public sealed class LocalEconomy(Func<string> player)
{
    private const string KeyPlace = "EconomyReceiptKey", StorePlace = "EconomyStoreKey";

    private readonly ServiceMemory ledger = new("economy");
    private readonly Signatures signatures = new(ReceiptKey);
    private readonly OrderedMap catalogue = Json.ReadFile(Path.Combine(Assets.Folder, "config", "economy-service.json"));

    /// <summary>The key for signatures, which the game knows too. It is made once on each computer.</summary>
    public static string ReceiptKey => Known(KeyPlace);

    /// <summary>The branch of the player's history that counts now. Going back to a checkpoint begins a new one.</summary>
    private int Track => Own("branch").OptInt("track", 0);

    private IReadOnlyList<string> Currencies => [.. Parser.ParseCurrencies(catalogue).Select(static one => one.Code)];

    /// <summary>Signs a receipt, by which the local store proves that it is its own.</summary>
    public static string Sign(string receipt) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.ASCII.GetBytes(Known(StorePlace)), Encoding.UTF8.GetBytes(receipt)));

    public void AddTo(LocalServiceCalls calls)
    {
        // Makes the store's key, if there is none yet: at the first purchase, the frame would wait for the disk.
        Known(StorePlace);
        calls.Add("VirtualGoods.getCatalog", (_, _) => DescribeShop());
        calls.Add("VirtualGoods.getCurrenciesAndGoods", (_, _) => DescribeShop());
        calls.Add("VirtualGoods.getStartupData", (arguments, _) =>
        {
            var config = catalogue.GetDictionary("game_config") ?? [];
            return new OrderedMap(DescribeShop())
            {
                ["player"] = DescribePlayer(arguments),
                ["serverTime"] = DateUtils.DateToISO8601(Clock.UtcNow),
                ["game_config"] = config,
                ["game_config_signature"] = signatures.OfConfiguration(config),
            };
        });
        calls.Add("VirtualGoods.getUserState", (arguments, _) => new OrderedMap { ["player"] = DescribePlayer(arguments) });
        calls.Add("VirtualGoods.createTransaction", (arguments, _) =>
        {
            var transactions = arguments.GetRecords("transactions", static one => one);
            var (key, answer) = arguments.GetDictionary("transaction") is { } single ? ("virtual_transaction", (object)Book(single))
                : ("virtual_transactions", transactions.ConvertAll(BookOrRefuse));
            return new OrderedMap { [key] = answer, ["player"] = DescribePlayer([]) };
        });
        calls.Add("VirtualGoods.revertTransaction", (arguments, _) => Revert(arguments.GetDictionary("revertTransaction")));
        calls.Add("VirtualGoods.prepareIncentive", (arguments, _) => new OrderedMap
        {
            ["prepared"] = Find(arguments.GetDictionary("incentive"))?.Stereotype == Stereotype.Reward,
        });
        calls.Add("VirtualGoods.getCustomAttributes", (arguments, _) => new OrderedMap
        {
            ["custom_attributes"] = arguments.GetString("blobKey") is { } blob
                ? new OrderedMap { [blob] = Own("attributes").GetDictionary(blob) ?? [] }
                : Own("attributes"),
        });
        calls.Add("VirtualGoods.setCustomAttributes", (arguments, _) =>
        {
            foreach (var (blob, values) in arguments.GetDictionary("customAttributes") ?? [])
                Own("attributes")[blob] = values;
            ledger.Save();
            return new OrderedMap { ["custom_attributes"] = Own("attributes") };
        });
        calls.Add("VirtualGoods.setPlayerCounters", static (_, _) => new OrderedMap { ["ok"] = true });
        calls.Add("InAppPurchase.screen", (arguments, _) => new OrderedMap { ["reject"] = Find(arguments.GetDictionary("purchase")) is null });
        calls.Add("InAppPurchase.handle", (arguments, _) => Handle(arguments.GetDictionary("purchase") ?? []));
        calls.Add("InAppPurchase.finish", static (_, _) => new OrderedMap { ["ok"] = true });
        calls.Add("InAppPurchase.recordFailure", static (_, _) => new OrderedMap { ["ok"] = true });
        calls.Add("InAppPurchase.getTransactionHistory", (_, _) => new OrderedMap
        {
            ["player"] = new OrderedMap { ["transactions"] = Own("purchases").Values.ToList() },
        });
    }

    /// <summary>The whole catalogue, which replaces the one that the game knows: a designer may have taken something out.</summary>
    private OrderedMap DescribeShop() => new(catalogue) { ["force_update_items"] = true, ["force_update_goods"] = true };

    /// <summary>Checks a receipt and tells what was bought. The same receipt always gets the same answer, and the game hands over only once.</summary>
    private OrderedMap Handle(OrderedMap purchase)
    {
        var (id, receipt) = (purchase.GetString("transaction_identifier") ?? "", purchase.GetString("receipt_data") ?? "");
        if (Find(purchase) is not { } item || !Signatures.IsSame(Sign(receipt), purchase.GetString("receipt_signature"))
            || Json.ReadMap(receipt) is not { } signed || signed.GetString("transactionId") != id || signed.GetString("itemSku") != item.Sku
            || ledger.Content.GetValueOrDefault(id) is string owner && owner != player())
            throw Refuse("The receipt isn't good");
        ledger.Content[id] = player();
        var transaction = Describe(id, item.Adjustments);
        Own("purchases")[id] = new OrderedMap(transaction)
        {
            ["real"] = true, ["occurred_at"] = purchase.GetString("occurred_at"), ["item_code"] = item.Code, ["processor_sku"] = item.Sku, ["quantity"] = 1,
            ["total_price_amount"] = item.Price?.Value, ["total_price_currency_code"] = item.Price?.CurrencyCode,
        };
        ledger.Save();
        return new OrderedMap { ["transaction"] = transaction };
    }

    private OrderedMap BookOrRefuse(OrderedMap transaction)
    {
        try
        {
            return new OrderedMap(Book(transaction)) { ["ok"] = true };
        }
        catch (ServiceRefusal refusal)
        {
            return new OrderedMap
            {
                ["transaction_identifier"] = transaction.GetString("transaction_identifier"),
                ["ok"] = false,
                ["permanent_failure"] = true,
                ["error_message"] = refusal.Message,
            };
        }
    }

    /// <summary>Books a transaction. Each counts once, however often it is reported.</summary>
    private OrderedMap Book(OrderedMap transaction)
    {
        var id = transaction.GetString("transaction_identifier") ?? Rng.StrongId();
        if (ledger.Content.GetValueOrDefault(id) is string owner && owner != player())
            throw Refuse("It is another player's");
        var isKnown = ledger.Content.ContainsKey(id);
        var record = new TransactionRecord { TransactionIdentifier = id };
        foreach (var one in transaction.GetString("coupon_code") is { } coupon ? Redeem(coupon, isKnown) : Verify(transaction))
            record.AddAdjustment(one);
        if (!isKnown)
        {
            if (transaction.ContainsKey("track") && transaction.GetInt("track") != Track)
                throw Refuse("The account has gone back since");
            var receiver = transaction.GetString("receiver_qid");
            // A transfer has no price: what the receiver gets, the sender loses.
            var isTransfer = receiver is not null && !transaction.ContainsKey("processor_sku");
            List<AccountAdjustmentRecord> own = [.. record.AdjustmentRecords.Select(one => isTransfer ? one.GetInverse() : one)];
            if (isTransfer && own.Exists(one => one.IsGrant() || PlayerData.FromDictionary(Own("account"))[one.Code] < one.Amount))
                throw Refuse("Nobody can give what he hasn't got");
            ledger.Content[id] = player();
            Credit(player(), own);
            if (transaction.GetInt("checkpoint") is >= 0 and var checkpoint)
                Own("history")[id] = new OrderedMap { ["checkpoint"] = checkpoint, ["adjustments"] = own.ConvertAll(static one => one.ToDictionary()) };
            if (isTransfer)
                Send(receiver!, id, record.AdjustmentRecords, "player_transfer");
            else if (receiver is not null && Find(transaction) is { } present)
                Send(receiver, id, [.. Times(present, transaction)], "player_gift");
            ledger.Save();
        }
        var answer = Describe(id, record.AdjustmentRecords);
        if (transaction.TryGetValue("checkpoint", out var known))
            answer["checkpoint"] = known;
        return answer;
    }

    /// <summary>Takes back everything after a checkpoint. Transactions from before this that are reported later are refused.</summary>
    private OrderedMap Revert(OrderedMap? wanted)
    {
        var checkpoint = wanted.GetInt("checkpoint");
        if (checkpoint < 0 || wanted.GetInt("track") != Track)
            throw new ServiceRefusal("INVALID_TRACK_CHECKPOINT", "422");
        foreach (var (id, entry) in Own("history").Where(one => (one.Value as OrderedMap).GetInt("checkpoint") > checkpoint).ToList())
        {
            Credit(player(), (entry as OrderedMap).GetRecords("adjustments", static one => AccountAdjustmentRecord.FromDictionary(one).GetInverse()));
            Own("history").Remove(id);
        }
        Own("branch")["track"] = Track + 1;
        ledger.Save();
        return new OrderedMap { ["player"] = DescribePlayer([]) };
    }

    /// <summary>Returns what a transaction changes, if this client has signed it.</summary>
    private IEnumerable<AccountAdjustmentRecord> Verify(OrderedMap transaction)
    {
        var start = $"{transaction.GetString("transaction_identifier")}---{transaction.GetString("occurred_at")}";
        var receipt = transaction.GetString("virtual_transaction_receipt");
        if (!transaction.ContainsKey("processor_sku"))
        {
            var adjustments = Parser.ParseAdjustments(transaction, Currencies);
            return Signatures.IsSame(signatures.OfTransaction(start, adjustments, Currencies), receipt) ? adjustments : throw Refuse("The receipt isn't good");
        }
        if (Find(transaction) is not { } item)
            throw Refuse("Nobody sells it");
        // An incentive is a present of the service's own, and needs no signature.
        if (receipt is null && item.Stereotype == Stereotype.Reward)
            return item.Adjustments;
        if (!Signatures.IsSame(signatures.CheckSum($"{start}---{item.Sku}"), receipt))
            throw Refuse("The receipt isn't good");
        var contents = transaction.ContainsKey("receiver_qid") ? [] : Times(item, transaction);
        if (item.IsFree || item.Stereotype is Stereotype.Spend or Stereotype.Exchange or Stereotype.Reward)
            return contents;
        var price = item.VirtualPrices?.ElementAtOrDefault(transaction.GetInt("virtual_currency_price_ordinal")) ?? throw Refuse("It has no such price");
        return contents.Prepend(AccountAdjustmentRecord.Currency(price.CurrencyCode!, -(long)price.Value * transaction.GetInt("quantity")));
    }

    private IReadOnlyList<AccountAdjustmentRecord> Redeem(string coupon, bool isKnown)
    {
        if (catalogue.GetDictionary("coupons").GetDictionary(coupon) is not { } contents)
            throw new ServiceRefusal("COUPON_CODE_UNKNOWN", "422");
        if (!isKnown && !Own("coupons").TryAdd(coupon, true))
            throw new ServiceRefusal("COUPON_CODE_USED_BY_PLAYER", "422");
        return Parser.ParseAdjustments(contents, Currencies);
    }

    private void Credit(string who, IReadOnlyCollection<AccountAdjustmentRecord> adjustments)
    {
        var account = PlayerData.FromDictionary(Of(who, "account"));
        account.Adjust(adjustments);
        ledger.Content[$"account of {who}"] = account.ToDictionary();
    }

    private void Send(string receiver, string id, IReadOnlyCollection<AccountAdjustmentRecord> adjustments, string type)
    {
        Credit(receiver, adjustments);
        Of(receiver, "messages")[id] = new OrderedMap(Describe(id, adjustments))
        {
            ["type"] = type, ["date"] = DateUtils.DateToISO8601(Clock.UtcNow), ["sending_player_qid"] = player(),
        };
    }

    private OrderedMap Describe(string id, IReadOnlyCollection<AccountAdjustmentRecord> adjustments)
    {
        var transaction = new OrderedMap { ["transaction_identifier"] = id };
        Parser.AddAdjustmentsToJson(adjustments, transaction, Currencies);
        transaction["transaction_verification_signature"] = signatures.OfTransaction(id, adjustments, Currencies);
        return transaction;
    }

    /// <param name="arguments">"acknowledgedPlayerMessages" names the messages that the player has read.</param>
    private OrderedMap DescribePlayer(OrderedMap arguments)
    {
        foreach (var read in (arguments.GetString("acknowledgedPlayerMessages") ?? "").Split(','))
            if (Own("messages").Remove(read))
                ledger.Save();
        var account = PlayerData.FromDictionary(Own("account"));
        var balances = Currencies.Select(code => account.KeyedBalances.GetValueOrDefault(code)).ToList();
        var saved = account.ToDictionary();
        return new OrderedMap
        {
            ["balance"] = balances, ["balance_signature"] = signatures.OfBalances(balances),
            ["inventory"] = saved["inventory"], ["inventory_signature"] = signatures.OfInventory(account.Inventory),
            ["inventory_expiries"] = saved["inventoryExpiries"], ["inventory_expiries_signature"] = signatures.OfExpiries(account.InventoryExpiries),
            ["track"] = Track,
            ["player_messages"] = Own("messages"),
        };
    }

    private Item? Find(OrderedMap? wanted) => wanted.GetString("processor_sku") is { } sku ? Parser.ParseCatalog(catalogue, Currencies).ItemBySku(sku) : null;

    private OrderedMap Own(string what) => Of(player(), what);

    private OrderedMap Of(string who, string what)
    {
        var key = $"{what} of {who}";
        if (ledger.Content.GetValueOrDefault(key) is not OrderedMap known)
            ledger.Content[key] = known = [];
        return known;
    }

    private static IEnumerable<AccountAdjustmentRecord> Times(Item item, OrderedMap transaction) =>
        item.Adjustments.Select(one => one with { Amount = checked(one.Amount * transaction.GetInt("quantity")), Duration = 0 });

    private static ServiceRefusal Refuse(string why) => new(why, $"{EconomyAnswer.RejectedForGood}");

    private static string Known(string place)
    {
        if (Secrets.Get(place) is { Length: > 0 } known)
            return known;
        var made = Convert.ToHexStringLower(Rng.StrongBytes(64));
        Secrets.SetSoon(place, made);
        return made;
    }
}
