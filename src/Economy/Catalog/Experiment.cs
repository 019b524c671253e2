namespace Economy;

/// <summary>Shows players different variants of something, so that the best one can stay.</summary>
/// <param name="ActiveVariantNumber">The variant that this player sees; -1 for none.</param>
public sealed record Experiment(
    string Name, int VariantsCount, int ActiveVariantNumber, OrderedMap? XData,
    IReadOnlyList<ExperimentVariant> Variants, ExperimentVariant? ActiveVariant)
{
    public OrderedMap ToDictionary() => new()
    {
        ["class"] = "experiment", ["name"] = Name, ["variantsCount"] = VariantsCount, ["activeVariantNumber"] = ActiveVariantNumber, ["xData"] = XData,
        ["variants"] = Variants.Select(static one => one.ToDictionary()).ToList(), ["activeVariant"] = ActiveVariant?.ToDictionary(),
    };

    public static Experiment FromDictionary(OrderedMap saved) => new(
        saved.GetString("name") ?? "",
        saved.GetInt("variantsCount"),
        saved.GetInt("activeVariantNumber"),
        saved.GetDictionary("xData"),
        saved.GetRecords("variants", static one => ExperimentVariant.FromDictionary(one)),
        saved.GetDictionary("activeVariant") is { } active ? ExperimentVariant.FromDictionary(active) : null);

    /// <summary>Reads an experiment as the service sends it.</summary>
    internal static Experiment Parse(OrderedMap data) => new(
        data.GetString("name") ?? "",
        data.GetInt("variants_count"),
        data.GetInt("active_variant_number"),
        data.GetDictionary("x_data"),
        data.GetRecords("variants", static one => ExperimentVariant.FromDictionary(one, "x_data")),
        data.GetDictionary("active_variant") is { } active ? ExperimentVariant.FromDictionary(active, "x_data") : null);
}
