namespace Economy;

/// <summary>One of the ways that an experiment tries.</summary>
public sealed record ExperimentVariant(string? Name, int Number, OrderedMap? XData)
{
    public OrderedMap ToDictionary() => new() { ["name"] = Name, ["number"] = Number, ["xData"] = XData };

    /// <param name="xDataKey">The service writes it in its own way.</param>
    public static ExperimentVariant FromDictionary(OrderedMap saved, string xDataKey = "xData") =>
        new(saved.GetString("name"), saved.GetInt("number"), saved.GetDictionary(xDataKey));
}
