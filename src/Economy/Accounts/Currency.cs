namespace Economy;

/// <summary>One of the game's currencies. The service lists amounts in the order of the currencies.</summary>
public sealed record Currency(string Code, string? SingularName, string? PluralName)
{
    public OrderedMap ToDictionary() => new() { ["code"] = Code, ["singular_name"] = SingularName, ["plural_name"] = PluralName };

    public static Currency FromDictionary(OrderedMap saved) =>
        new(saved.GetString("code") ?? "", saved.GetString("singular_name"), saved.GetString("plural_name"));
}
