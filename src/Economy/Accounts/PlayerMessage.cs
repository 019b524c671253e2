namespace Economy;

/// <summary>A message from the service or another player, with what it brings.</summary>
public sealed class PlayerMessage
{
    public required string Code { get; init; }

    public PlayerMessageType Type { get; init; }

    public DateTime Date { get; init; }

    public string? Title { get; init; }

    public string? Message { get; init; }

    public bool IsAcknowledged { get; private set; }

    public Snid SenderSnid { get; init; }

    public string? SenderQid { get; init; }

    public IReadOnlyList<AccountAdjustmentRecord> CurrencyAdjustments { get; init; } = [];

    public IReadOnlyList<AccountAdjustmentRecord> GoodAdjustments { get; init; } = [];

    public string? EconomyDigest { get; init; }

    public void AcknowledgeMessage() => IsAcknowledged = true;

    public IReadOnlyList<AccountAdjustmentRecord> GetAllAdjustments() => [.. GoodAdjustments, .. CurrencyAdjustments];

    public OrderedMap ToDictionary() => new()
    {
        ["code"] = Code,
        ["type"] = $"{Type}",
        ["date"] = DateUtils.DateToISO8601(Date),
        ["title"] = Title,
        ["message"] = Message,
        ["sender_snid"] = $"{SenderSnid}",
        ["sender_qid"] = SenderQid,
        ["acknowledged"] = IsAcknowledged,
        ["economyDigest"] = EconomyDigest,
        ["currency_adjustments"] = CurrencyAdjustments.Select(static one => one.ToDictionary()).ToList(),
        ["good_adjustments"] = GoodAdjustments.Select(static one => one.ToDictionary()).ToList(),
    };

    /// <exception cref="ArgumentException">The type or the network is unknown.</exception>
    public static PlayerMessage FromDictionary(OrderedMap saved) => new()
    {
        Code = saved.GetString("code") ?? "",
        Type = Enum.Parse<PlayerMessageType>(saved.GetString("type") ?? ""),
        Date = DateUtils.DateFromISO8601(saved.GetString("date")),
        Title = saved.GetString("title"),
        Message = saved.GetString("message"),
        SenderSnid = Enum.Parse<Snid>(saved.GetString("sender_snid") ?? ""),
        SenderQid = saved.GetString("sender_qid"),
        IsAcknowledged = saved.GetBool("acknowledged"),
        EconomyDigest = saved.GetString("economyDigest"),
        CurrencyAdjustments = saved.GetRecords("currency_adjustments", AccountAdjustmentRecord.FromDictionary),
        GoodAdjustments = saved.GetRecords("good_adjustments", AccountAdjustmentRecord.FromDictionary),
    };
}
