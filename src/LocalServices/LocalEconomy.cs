using System.Security.Cryptography;
using System.Text;
using Economy;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The online shop's service: a catalogue that a designer edits, and a ledger of which receipt was whose.</summary>
/// <param name="player">Who plays on this computer.</param>
public sealed class LocalEconomy(Func<string> player)
{
    private const string KeyPlace = "EconomyReceiptKey", StorePlace = "EconomyStoreKey";

    private readonly ServiceMemory ledger = new("economy");
    private readonly OrderedMap catalogue = Json.ReadMap(File.Exists(CatalogueFile) ? File.ReadAllText(CatalogueFile) : "") ?? [];

    /// <summary>Shared with the game; made once on each computer.</summary>
    public static string ReceiptKey => Known(KeyPlace);

    private static string CatalogueFile => Path.Combine(Assets.Folder, "config", "economy-service.json");

    private List<string> Currencies => [.. ((catalogue.GetValueOrDefault("virtual_currency_config") as OrderedMap)?.GetValueOrDefault("codes") as List<object?> ?? []).OfType<string>()];

    private OrderedMap Account
    {
        get
        {
            var key = "account of " + player();
            if (ledger.Content.GetValueOrDefault(key) is not OrderedMap account)
                ledger.Content[key] = account = [];
            return account;
        }
    }

    /// <summary>How the local store proves that a receipt is its own.</summary>
    public static string Sign(string receipt) => Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.ASCII.GetBytes(Known(StorePlace)), Encoding.UTF8.GetBytes(receipt)));

    public void AddTo(LocalServiceCalls calls)
    {
        calls.Add("VirtualGoods.getStartupData", (_, _) => new OrderedMap(catalogue)
        {
            ["player"] = Describe(Account),
            ["game_config"] = new OrderedMap(),
            ["game_config_signature"] = new Signatures(ReceiptKey).OfConfiguration([]),
        });
        calls.Add("VirtualGoods.createTransaction", (arguments, _) => new OrderedMap
        {
            ["virtual_transactions"] = (arguments.GetValueOrDefault("transactions") as List<object?> ?? []).OfType<OrderedMap>().Select(Book).ToList(),
            ["player"] = Describe(Account),
        });
        calls.Add("InAppPurchase.screen", (arguments, _) => new OrderedMap { ["reject"] = Find(arguments) is null });
        calls.Add("InAppPurchase.handle", (arguments, _) => Handle(arguments.GetValueOrDefault("purchase") as OrderedMap ?? [], Find(arguments)));
        calls.Add("InAppPurchase.finish", static (_, _) => new OrderedMap { ["ok"] = true });
        calls.Add("InAppPurchase.recordFailure", static (_, _) => new OrderedMap { ["ok"] = true });
    }

    /// <summary>Asked twice it says the same twice: the game gives only once.</summary>
    private OrderedMap Handle(OrderedMap purchase, OrderedMap? item)
    {
        var (id, receipt) = (purchase.GetValueOrDefault("transaction_identifier") as string ?? "", purchase.GetValueOrDefault("receipt_data") as string ?? "");
        if (item is null || !Signatures.IsSame(Sign(receipt), purchase.GetValueOrDefault("receipt_signature") as string)
            || Json.ReadMap(receipt) is not { } signed || !Equals(signed["transactionId"], id) || !Equals(signed["itemSku"], item["processor_sku"])
            || ledger.Content.GetValueOrDefault(id) is string owner && owner != player())
            throw new ServiceRefusal("The receipt isn't good", $"{EconomyAnswer.RejectedForGood}");
        ledger.Content[id] = player();
        ledger.Save();
        var currencies = Currencies;
        return new OrderedMap
        {
            ["transaction"] = new OrderedMap
            {
                ["transaction_identifier"] = id,
                ["virtual_currency_adjustments"] = item["virtual_currency_adjustments"],
                ["good_adjustments"] = item.GetValueOrDefault("good_adjustments"),
                ["transaction_verification_signature"] = new Signatures(ReceiptKey).OfTransaction(id, Adjustment.ReadAll(item, currencies), currencies),
            },
        };
    }

    /// <summary>Each transaction counts once, however often it is told.</summary>
    private OrderedMap Book(OrderedMap transaction)
    {
        var (id, date) = (transaction.GetValueOrDefault("transaction_identifier") as string ?? "", transaction.GetValueOrDefault("occurred_at") as string ?? "");
        var adjustments = Adjustment.ReadAll(transaction, Currencies);
        var signatures = new Signatures(ReceiptKey);
        if (!Signatures.IsSame(signatures.OfTransaction($"{id}---{date}", adjustments, Currencies), transaction.GetValueOrDefault("virtual_transaction_receipt") as string)
            || ledger.Content.GetValueOrDefault(id) is string owner && owner != player())
            return new OrderedMap { ["transaction_identifier"] = id, ["ok"] = false, ["permanent_failure"] = true };
        if (!ledger.Content.ContainsKey(id))
        {
            ledger.Content[id] = player();
            var account = Account;
            foreach (var one in adjustments)
                account[one.Code] = (account.GetValueOrDefault(one.Code) as long? ?? 0) + one.Amount;
            ledger.Save();
        }
        return new OrderedMap { ["transaction_identifier"] = id, ["ok"] = true, ["transaction_verification_signature"] = signatures.OfTransaction(id, adjustments, Currencies) };
    }

    private OrderedMap Describe(OrderedMap account)
    {
        var signatures = new Signatures(ReceiptKey);
        var balances = Currencies.ConvertAll(code => account.GetValueOrDefault(code) as long? ?? 0);
        var goods = account.Where(one => !Currencies.Contains(one.Key)).ToDictionary(static one => one.Key, static one => (long)one.Value!);
        return new OrderedMap
        {
            ["balance"] = balances, ["balance_signature"] = signatures.OfBalances(balances),
            ["inventory"] = new OrderedMap(goods.Select(static one => KeyValuePair.Create(one.Key, (object?)one.Value))), ["inventory_signature"] = signatures.OfInventory(goods),
        };
    }

    private OrderedMap? Find(OrderedMap arguments) => (catalogue.GetValueOrDefault("original_items") as List<object?> ?? []).OfType<OrderedMap>()
        .FirstOrDefault(item => Equals(item["processor_sku"], (arguments.GetValueOrDefault("purchase") as OrderedMap)?.GetValueOrDefault("processor_sku")));

    private static string Known(string place)
    {
        if (Secrets.Get(place) is { Length: > 0 } known)
            return known;
        var made = Convert.ToHexStringLower(Rng.StrongBytes(64));
        Secrets.Set(place, made);
        return made;
    }
}
