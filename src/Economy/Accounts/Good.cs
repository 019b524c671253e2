namespace Economy;

/// <summary>Something that the player can own.</summary>
/// <param name="IsDurable">Can be lent for a time.</param>
public sealed record Good(string Code, string? Name, OrderedMap? XData, bool IsDurable, string? Type, bool Deleted)
{
    public OrderedMap ToDictionary() => new()
    {
        ["code"] = Code, ["name"] = Name, ["xData"] = XData, ["durable"] = IsDurable, ["type"] = Type, ["deleted"] = Deleted,
    };

    public static Good FromDictionary(OrderedMap saved) => new(
        saved.GetString("code") ?? "", saved.GetString("name"), saved.GetDictionary("xData"),
        saved.GetBool("durable"), saved.GetString("type"), saved.GetBool("deleted"));
}
