namespace QX.Vdk.LeaderboardsV2Model;

/// <summary>An answer of the leaderboard service.</summary>
public sealed class ResponseContainer<T> where T : class, ILoadJson, new()
{
    /// <summary>Null after a failure, but also when a successful answer has an unexpected form.</summary>
    public T? Data { get; private init; }

    public ErrorDataInfo ErrorData { get; private init; }

    /// <summary>"0" means success.</summary>
    public string? StatusCode { get; private init; }

    internal static ResponseContainer<T>? From(HTTP.Request? request) =>
        request?.response?.Text is { Length: > 0 } text ? FromJson(text) : new ResponseContainer<T> { StatusCode = "1" };

    public static ResponseContainer<T>? FromJson(string? json)
    {
        if (Json.ReadMap(json) is not { } answer)
            return null;
        return new ResponseContainer<T>
        {
            StatusCode = DataModelHelpers.Text(answer, "status_code"),
            ErrorData = UnburyErrorData(answer.GetValueOrDefault("error_data") as OrderedMap) ?? default,
            Data = DataModelHelpers.Model<T>(answer, "data"),
        };
    }

    /// <summary>Finds the error, which the service nests at different depths.</summary>
    private static ErrorDataInfo? UnburyErrorData(OrderedMap? json)
    {
        if (json is null)
            return null;
        if (json.ContainsKey("category") && json.ContainsKey("code") && json.ContainsKey("msg"))
            return new ErrorDataInfo(
                SavedValue.Read(json, "category", ""), (LeaderboardErrorCode)SavedValue.Read(json, "code", 0), SavedValue.Read(json, "msg", ""));
        return json.Values.OfType<OrderedMap>().Select(UnburyErrorData).FirstOrDefault(static found => found is not null);
    }
}
