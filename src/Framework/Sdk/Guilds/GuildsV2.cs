using QX.Vdk.GuildsModelV2;

namespace QX.Vdk;

/// <summary>
/// The client of the guild service, which keeps guilds with their members, requests and invitations. Every operation returns at once and
/// calls back once, on the game's thread.
/// </summary>
public static partial class GuildsV2
{
    private static readonly PerRun<ServiceLine> TheLine = new(static () => new ServiceLine(static () => ServiceAddresses.Current.Guilds));

    public enum Result
    {
        Success,

        /// <summary>The service refused.</summary>
        MethodFail,

        /// <summary>There was no usable answer.</summary>
        NetworkFail,
    }

    public delegate void Callback<T>(CallbackArgs<T> args) where T : class, ILoadJson, new();

    public static ServiceLine Line => TheLine.Value;

    /// <summary>Null if the player isn't signed in.</summary>
    private static string? PlayerId => DaduClientV2.Singleton.CurrentSessionObject?.PlayerId;

    private static void Call<T>(string method, string pathAndQuery, object? payload, Callback<T>? callback) where T : class, ILoadJson, new() =>
        Line.Call(method, pathAndQuery, payload, request => callback?.Invoke(new CallbackArgs<T>(request, ResponseContainer<T>.From(request))));

    private static string Segment(string? text) => Uri.EscapeDataString(text ?? "");

    private static string EncodeCSV(IEnumerable<string> values) => Segment(string.Join(',', values));

    private static string EncodeQuery(OrderedDictionary<string, string> query) =>
        string.Join('&', query.Select(static pair => $"{Segment(pair.Key)}={Segment(pair.Value)}"));

    /// <summary>Always a list, even for a single action.</summary>
    private static List<object?> Write(IEnumerable<CurrencyActionParameters> actions) => [.. actions.Select(static action => action.ToJson())];
}
