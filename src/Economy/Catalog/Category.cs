namespace Economy;

/// <summary>A shelf of the shop.</summary>
public sealed class Category : ItemGroup
{
    public override OrderedMap ToDictionary() => new()
    {
        ["class"] = "category", ["code"] = Code, ["name"] = Name, ["xData"] = XData, ["description"] = Description,
    };

    public static Category FromDictionary(OrderedMap saved) => new()
    {
        Code = saved.GetString("code") ?? "", Name = saved.GetString("name"),
        XData = saved.GetDictionary("xData"), Description = saved.GetString("description"),
    };
}
