/*
 * Holds the service's answer to Currencies.PostTransaction. Load copies each value from its key,
 * and the setters are private, so the result can't be changed from outside.
 */
namespace QX.Vdk.GuildsModelV2;

/// <summary>A change to an amount, as the service has made it.</summary>
public sealed class GuildCurrencyTransactionDataModel : DataModel
{
    /// <summary>
    /// Amounts and balances are 64-bit here, as in CurrencyActionParameters, so that large ones
    /// aren't cut off.
    /// </summary>
    public long? Amount { get; private set; }

    public string? TargetPlayerId { get; private set; }

    public string? TransactionId { get; private set; }

    public string? TargetGuildId { get; private set; }

    public string? TargetScope { get; private set; }

    /// <summary>
    /// Three states are possible: a null isn't the same as false, so compare with true before
    /// counting on the change.
    /// </summary>
    public bool? Applied { get; private set; }

    public string? Name { get; private set; }

    public string? Comment { get; private set; }

    public long? TransactionDate { get; private set; }

    public long? ResultingBalance { get; private set; }

    protected override void Load(OrderedMap json)
    {
        Amount = QXUtil.GetNullableInt64(json, "amount");
        TargetPlayerId = DataModelHelpers.Text(json, "targetPlayerId");
        TransactionId = DataModelHelpers.Text(json, "TransactionId");
        TargetGuildId = DataModelHelpers.Text(json, "targetGuildId");
        TargetScope = DataModelHelpers.Text(json, "targetScope");
        Applied = QXUtil.GetNullableBoolean(json, "applied");
        Name = DataModelHelpers.Text(json, "name");
        Comment = DataModelHelpers.Text(json, "comment");
        TransactionDate = QXUtil.GetNullableInt64(json, "transactionDate");
        ResultingBalance = QXUtil.GetNullableInt64(json, "resultingBalance");
    }
}
