using System.Text;

namespace QX.Vdk;

/// <summary>The way to one of our web services. Each request tells who asks.</summary>
/// <param name="address">Where the service is; empty for nowhere.</param>
public sealed class ServiceLine(Func<string> address)
{
    /// <summary>The app asks, not its player.</summary>
    public bool UseAppAuthentication { get; set; }

    /// <summary>Lets each request wait first, to try the game with a slow service.</summary>
    public int SimulateLatencyMS { get; set; }

    public bool FailEveryRequest { get; set; }

    /// <summary>Ends with the request that fails.</summary>
    public bool FailNextRequest { get; set; }

    /// <param name="payload">What the body holds as JSON; null for no body.</param>
    /// <param name="callback">Called once, on the game's thread. A player who isn't signed in gets the request back unsent, and at once.</param>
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
        if (body is not null)
            request.headers.Add("Content-Type", "application/json");
        request.artificialFailure = FailEveryRequest || FailNextRequest;
        FailNextRequest = false;
        request.Send(callback);
    }

    /// <summary>Only our main host ever gets the token. The host itself is compared: the rest of an address may hold what a player typed.</summary>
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
