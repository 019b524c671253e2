using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Economy;

/// <summary>Signs what the service and the client send each other, with a key that only they know. Nobody in between can add a gem.</summary>
/// <param name="receiptKey">128 hexadecimal digits, used as text. Must not get into a log.</param>
public sealed class Signatures(string receiptKey)
{
    private readonly byte[] key = Encoding.ASCII.GetBytes(receiptKey);

    public string CheckSum(string data) => Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.ASCII.GetBytes(data)));

    /// <summary>Signs what a transaction changes. Currencies that it leaves alone count as 0.</summary>
    public string OfTransaction(string transactionId, IReadOnlyCollection<AccountAdjustmentRecord> adjustments, IEnumerable<string> currencies)
    {
        var amounts = Parser.CurrencyAmounts(adjustments, currencies);
        var goods = adjustments.Where(static one => one.IsGoodAdjustment())
            .Select(static one => $"{one.Code},{(one.Duration != 0 ? one.Duration : one.GetAmountPlusOrMinus())}");
        return CheckSum($"{transactionId}---{string.Join(',', amounts)}---{string.Join(',', goods)}");
    }

    /// <summary>Signs the balances, in the order of the currencies.</summary>
    public string OfBalances(IEnumerable<long> balances) => CheckSum(string.Join(',', balances));

    public string OfInventory(IEnumerable<KeyValuePair<string, long>> goods) => OfSorted(goods, static amount => $"{amount}");

    /// <summary>Signs when loans end. Dates always count in the same form, however they were sent.</summary>
    public string OfExpiries(IEnumerable<KeyValuePair<string, DateTime>> goods) => OfSorted(goods, DateUtils.DateToISO8601);

    public string OfConfiguration(OrderedMap config) => OfSorted(config, static value => value switch
    {
        bool isSet => isSet ? "true" : "false",
        null => "",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture),
    });

    public static bool IsSame(string own, string? given) =>
        given is not null && CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(own), Encoding.ASCII.GetBytes(given));

    /// <summary>Signs entries in the order of their names.</summary>
    private string OfSorted<T>(IEnumerable<KeyValuePair<string, T>> entries, Func<T, string?> write) =>
        CheckSum(string.Join(',', entries.OrderBy(static one => one.Key, StringComparer.Ordinal).Select(one => $"{one.Key},{write(one.Value)}")));
}
