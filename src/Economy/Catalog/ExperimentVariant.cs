namespace Economy;

/// <summary>One of the variants that an experiment tries.</summary>
public sealed record ExperimentVariant(string? Name, int Number, OrderedMap? XData)
{
    public OrderedMap ToDictionary() => new() { ["name"] = Name, ["number"] = Number, ["xData"] = XData };

    /// <param name="xDataKey">The key of the game's own data. The service spells it differently than saved files do.</param>
    public static ExperimentVariant FromDictionary(OrderedMap saved, string xDataKey = "xData") =>
        new(saved.GetString("name"), saved.GetInt("number"), saved.GetDictionary(xDataKey));
}
