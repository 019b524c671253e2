namespace Economy;

/// <summary>A promotion. The game decides whether it runs: nothing here looks at its dates.</summary>
public sealed class Campaign : ItemGroup
{
    public DateTime ReleasesAt { get; init; }

    public DateTime ExpiresAt { get; init; }

    public override OrderedMap ToDictionary() => new()
    {
        ["class"] = "campaign", ["code"] = Code, ["name"] = Name, ["xData"] = XData, ["description"] = Description,
        ["releasesAt"] = DateUtils.DateToISO8601(ReleasesAt), ["expiresAt"] = DateUtils.DateToISO8601(ExpiresAt),
    };

    public static Campaign FromDictionary(OrderedMap saved) => new()
    {
        Code = saved.GetString("code") ?? "", Name = saved.GetString("name"),
        XData = saved.GetDictionary("xData"), Description = saved.GetString("description"),
        ReleasesAt = DateUtils.DateFromISO8601(saved.GetString("releasesAt")), ExpiresAt = DateUtils.DateFromISO8601(saved.GetString("expiresAt")),
    };
}
