using System.Globalization;

namespace Economy;

/// <summary>A change of the player's account that holds here at once, and is told to the service later.</summary>
/// <param name="OccurredAt">In ISO 8601.</param>
internal sealed record VirtualTransaction(string Id, string OccurredAt, string Reason, IReadOnlyList<Adjustment> Adjustments)
{
    public static VirtualTransaction Begin(string reason, IReadOnlyList<Adjustment> adjustments) =>
        new(Rng.StrongId(), Clock.UtcNow.ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture), reason, adjustments);

    /// <summary>As the service wants it, with a receipt that only this client can write.</summary>
    public OrderedMap ToRequest(Signatures signatures, IReadOnlyList<string> currencies) => new()
    {
        ["transaction_identifier"] = Id,
        ["occurred_at"] = OccurredAt,
        ["virtual_currency_adjustments"] = currencies.Select(code => Adjustments.FirstOrDefault(one => one.IsCurrency && one.Code == code)?.Amount ?? 0L).ToList(),
        ["good_adjustments"] = Adjustments.Where(static one => !one.IsCurrency).Select(static one => new OrderedMap { [one.Code] = new OrderedMap { ["qty"] = one.Amount } }).ToList(),
        ["reason"] = Reason,
        ["virtual_transaction_receipt"] = signatures.OfTransaction($"{Id}---{OccurredAt}", Adjustments, currencies),
    };

    public OrderedMap Write() => new() { ["id"] = Id, ["date"] = OccurredAt, ["reason"] = Reason, ["adjustmentRecords"] = Adjustment.Write(Adjustments) };

    public static VirtualTransaction? Read(OrderedMap saved) => saved.GetValueOrDefault("id") is string id && saved.GetValueOrDefault("date") is string date
        ? new VirtualTransaction(id, date, saved.GetValueOrDefault("reason") as string ?? "", Adjustment.Read(saved)) : null;
}
