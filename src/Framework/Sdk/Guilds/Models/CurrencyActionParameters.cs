/*
 * Describes one change of a currency for Currencies.PostTransaction, which turns each action into
 * a map through ToJson.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>A change to an amount that a player or a guild has.</summary>
public sealed class CurrencyActionParameters
{
    public CurrencyActionParameters(string name, long amount, string? comment)
    {
        // Only the constructor checks this. The setter of Name accepts an empty text later, and
        // ToJson then leaves the name out.
        if (string.IsNullOrEmpty(name))
            throw new ArgumentException("CurrencyActionParameters constructor: name must be non-empty");
        (Name, Amount, Comment) = (name, amount, comment);
    }

    public long? Amount { get; set; }

    public string Name { get; set; }

    public string? Comment { get; set; }

    public OrderedMap ToJson() => new OrderedMap
    {
        ["amount"] = Amount,
        ["name"] = Name.Length > 0 ? Name : null,
        ["comment"] = string.IsNullOrEmpty(Comment) ? null : Comment,
    }.WithoutNulls();
}
