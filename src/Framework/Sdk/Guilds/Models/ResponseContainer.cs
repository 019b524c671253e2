namespace QX.Vdk.GuildsModelV2;

/// <summary>An answer of the guild service.</summary>
public sealed class ResponseContainer<T> where T : class, ILoadJson, new()
{
    public string? Code { get; private init; }

    public ResultCode CodeAsEnum { get; private init; }

    /// <summary>The items, if the service answers with a list. One that can't be read is null.</summary>
    public List<T?>? ListOfItems { get; private init; }

    public string? Message { get; private init; }

    /// <summary>The item, if the service answers with a single one.</summary>
    public T? SingleItem { get; private init; }

    /// <summary>"success"; anything else means that the service refused.</summary>
    public string? Status { get; private init; }

    internal static ResponseContainer<T>? From(HTTP.Request? request) => request?.response?.Text is { Length: > 0 } text
        ? FromJson(text)
        : new ResponseContainer<T> { Code = nameof(ResultCode.OFFLINE), CodeAsEnum = ResultCode.OFFLINE, Status = "fail" };

    public static ResponseContainer<T>? FromJson(string? json) => FromJson(Json.ReadMap(json));

    public static ResponseContainer<T>? FromJson(OrderedMap? json)
    {
        if (json is null)
            return null;
        var code = DataModelHelpers.Text(json, "code");
        if (!Enum.TryParse<ResultCode>(code, out var known))
        {
            Log.Warning($"GuildsV2: Couldn't parse ResultCode: {code}");
            known = ResultCode.UNKNOWN;
        }
        var data = json.GetValueOrDefault("data");
        return new ResponseContainer<T>
        {
            Status = DataModelHelpers.Text(json, "status"),
            Code = code,
            Message = DataModelHelpers.Text(json, "message"),
            CodeAsEnum = known,
            SingleItem = data is OrderedMap ? Load(data) : null,
            ListOfItems = data is List<object?> list ? list.ConvertAll(static element => Load(element as OrderedMap)) : null,
        };
    }

    private static T? Load(object? json) => DataModelHelpers.LoadJsonOrDefault<T>(json, out var item) ? item : null;
}
