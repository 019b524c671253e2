namespace Economy;

/// <summary>Settings by which the service tunes this client.</summary>
public sealed record GameConfigData(OrderedMap RawData, string? GameConfigSignature)
{
    public static readonly GameConfigData Empty = new([], null);

    public bool SuppressVirtualTransactions() => IsOn("suppress_virtual_transactions");

    public bool SkipChecksums() => IsOn("skip_checksums");

    public bool AllowNegativeBalances() => IsOn("allow_negative_balances");

    public bool AllowNegativeGoods() => IsOn("allow_negative_goods");

    public bool BatchVirtualTransactions() => IsOn("batch_virtual_transactions");

    public int VirtualTransactionsMaxBatchSize() => RawData.OptInt("virtual_transactions_max_batch_size", 20);

    /// <summary>In milliseconds.</summary>
    public long TransactionSenderInterval() => RawData.OptLong("transaction_sender_interval", 60000);

    public int VirtualTransactionsQueueSendTrigger() => RawData.OptInt("virtual_transactions_queue_send_trigger", 5);

    public bool DuplicateCreateIap() => IsOn("duplicate_create_iap");

    public bool DuplicateHandleIap() => IsOn("duplicate_handle_iap");

    public bool SkipLocalStorageChecksums() => IsOn("skip_local_storage_checksums");

    public OrderedMap ToDictionary() => new() { ["game_config"] = RawData, ["game_config_signature"] = GameConfigSignature };

    /// <summary>The service writes its switches as texts, and only "true" means on.</summary>
    private bool IsOn(string key) => RawData.GetString(key) == "true";
}
