namespace Economy;

/// <summary>A group that the service has put this player in.</summary>
public sealed record Cohort(string? Code, string? Name)
{
    public OrderedMap ToDictionary() => new() { ["class"] = "cohort", ["code"] = Code, ["name"] = Name };

    public static Cohort FromDictionary(OrderedMap saved) => new(saved.GetString("code"), saved.GetString("name"));
}
