using System.Text;
using System.Web;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Answers the calls of <see cref="QX.Vdk.DaduClientV2"/>. A service adds its methods here.
/// </summary>
/// <param name="isSession">Tells whether a token was issued to an account.</param>
public sealed class LocalServiceCalls(Func<long, string, bool> isSession)
{
    private readonly Dictionary<string, Func<OrderedMap, long?, object?>> methods = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Func<string, OrderedMap, object?>> groups = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Seconds until each answer. If negative, no answer ever comes.</summary>
    public float Delay { get; set; }

    /// <summary>Adds a method for players who are signed in.</summary>
    /// <param name="answer">Gets the arguments and the account that asks. Throws a <see cref="ServiceRefusal"/> to refuse.</param>
    public void Add(string method, Func<OrderedMap, long, object?> answer) =>
        methods[method] = (arguments, caller) => answer(arguments, caller ?? throw new ServiceRefusal("Please sign in first", "session"));

    /// <summary>Adds a method for anybody.</summary>
    public void AddPublic(string method, Func<OrderedMap, object?> answer) => methods[method] = (arguments, _) => answer(arguments);

    /// <summary>Adds all methods of one service for anybody: with "track", those called "track.logVisit" and the like.</summary>
    public void AddGroup(string service, Func<string, OrderedMap, object?> answer) => groups[service] = answer;

    /// <summary>Answers the calls of a request, between frames.</summary>
    public async Task<byte[]?> Answer(HttpRequestMessage request)
    {
        using var reader = new StreamReader(request.Content!.ReadAsStream());
        var payload = Json.ReadMap(HttpUtility.ParseQueryString(await reader.ReadToEndAsync().ConfigureAwait(false))["p"]) ?? [];
        var done = new TaskCompletionSource<byte[]?>(TaskCreationOptions.RunContinuationsAsynchronously);
        App.Post(() => LateAnswer.Give(Delay, () => done.SetResult(Obey(payload))));
        return await Background.Aside(done.Task).ConfigureAwait(false);
    }

    private byte[] Obey(OrderedMap payload)
    {
        var calls = (payload.GetValueOrDefault("c") as List<object?> ?? []).OfType<OrderedMap>().ToList();
        var caller = Prove(payload.GetValueOrDefault("t") as OrderedMap);
        var answers = calls.ConvertAll(call => Obey(call, caller));
        return Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { ["calls"] = answers }));
    }

    private long? Prove(OrderedMap? token) =>
        token?.GetValueOrDefault("u") is long account && token.GetValueOrDefault("s") is string secret && isSession(account, secret) ? account : null;

    private OrderedMap Obey(OrderedMap call, long? caller)
    {
        var name = call.GetValueOrDefault("m") as string ?? "";
        var arguments = call.GetValueOrDefault("al") as OrderedMap ?? [];
        try
        {
            return methods.TryGetValue(name, out var method) ? Good(method(arguments, caller))
                : groups.TryGetValue(name.Split('.')[0], out var group) ? Good(group(name, arguments))
                : Refuse($"Nobody knows {name}", "method");
        }
        catch (ServiceRefusal refusal)
        {
            return Refuse(refusal.Message, refusal.Kind);
        }
        catch (Exception e)
        {
            Log.Exception(e, name);
            return Refuse("The service failed", "service");
        }
    }

    private static OrderedMap Good(object? data) => new() { ["data"] = data };

    private static OrderedMap Refuse(string message, string type) => new() { ["error"] = new OrderedMap { ["message"] = message, ["type"] = type } };
}
