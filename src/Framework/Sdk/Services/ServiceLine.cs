using System.Text;

namespace QX.Vdk;

/// <summary>Sends requests to one of our web services. Each tells who is asking.</summary>
/// <param name="address">Returns the address of the service; empty if there is none.</param>
public sealed class ServiceLine(Func<string> address)
{
    /// <summary>Whether requests are made by the app, and not by its player.</summary>
    public bool UseAppAuthentication { get; set; }

    /// <summary>Delays each request, to try the game with a slow service.</summary>
    public int SimulateLatencyMS { get; set; }

    public bool FailEveryRequest { get; set; }

    /// <summary>Makes the next request fail, and then switches itself off.</summary>
    public bool FailNextRequest { get; set; }

    /// <param name="payload">Written to the body as JSON; null for no body.</param>
    /// <param name="callback">Called once, on the game's thread. If the player isn't signed in, the request comes back at once, without being sent.</param>
    public void Call(string method, string pathAndQuery, object? payload, Action<HTTP.Request?> callback)
    {
        if (address() is not { Length: > 0 } service)
        {
            callback(null);
            return;
        }
        var body = payload is null ? null : Encoding.UTF8.GetBytes(Json.Write(payload));
        var request = new HTTP.Request(method, $"{service}/app/{DeviceInfo.Current.AppId}/{pathAndQuery}", body)
        {
            artificialLatencyMilliseconds = SimulateLatencyMS,
        };
        if (DaduClientV2.Singleton.CurrentSessionObject is not { } session)
        {
            callback(request);
            return;
        }
        Sign(request, session);
        // A request that breaks off is made again, but must count only once.
        if (!method.Equals("get", StringComparison.OrdinalIgnoreCase))
            request.headers.Add(RequestNumbers.Key, Rng.StrongId());
        if (body is not null)
            request.headers.Add("Content-Type", "application/json");
        request.artificialFailure = FailEveryRequest || FailNextRequest;
        FailNextRequest = false;
        request.Send(callback);
    }

    /// <summary>
    /// Adds who is asking. Only our main host ever gets the token. The host itself is compared,
    /// because the rest of an address may hold text that a player typed.
    /// </summary>
    private void Sign(HTTP.Request request, QXUsersession session)
    {
        if (request.uri.Host.Equals(ServiceAddresses.Current.MainHost, StringComparison.OrdinalIgnoreCase))
        {
            request.headers.Add("Authorization", "Token " + session.SessionToken);
            return;
        }
        request.headers.Add("auth-type", UseAppAuthentication ? "app" : "user");
        request.headers.Add("app-id", DeviceInfo.Current.AppId);
        if (UseAppAuthentication)
            return;
        request.headers.Add("network-id", $"{(int)VDKSNID.Anonymous}");
        request.headers.Add("network-player-id", $"{session.Qid}");
        request.headers.Add("qid", $"{session.Qid}");
        request.headers.Add("player-id", session.PlayerId);
    }
}
