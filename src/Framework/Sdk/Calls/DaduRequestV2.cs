using System.Text;

namespace QX.Vdk;

/// <summary>Sends several calls to our services in one request, and hands each its part of the answer.</summary>
/// <param name="token">Tells who is asking.</param>
internal sealed class DaduRequestV2(IReadOnlyList<DaduCallV2> calls, OrderedMap? token)
{
    private const string Corrupt = "corrupt response";

    /// <summary>Seconds until the callers are told that no answer came.</summary>
    public static readonly PerRun<float> Patience = new(static () => 5f);

    public void Start()
    {
        var address = ServiceAddresses.Current.ServiceCalls;
        if (address.Length == 0)
        {
            EverythingFailed(DaduResponse.Offline);
            return;
        }
        var payload = new OrderedMap();
        if (token is not null)
            payload["t"] = token;
        payload["c"] = calls.Select(static call => new OrderedMap { ["m"] = call.MethodName, ["al"] = call.Arguments }).ToList();
        var form = $"v={DaduClientV2.Version}&p={Uri.EscapeDataString(Json.Write(payload))}";
        var request = new HTTP.Request("POST", address, Encoding.ASCII.GetBytes(form)) { callerPatience = Patience.Value };
        request.headers.Set("Content-Type", "application/x-www-form-urlencoded");
        request.Send(OnResponse);
    }

    private void OnResponse(HTTP.Request request)
    {
        if (!request.isDone)
            EverythingFailed(DaduResponse.Failure("timeout exceeded"));
        else if (request.response is not { } response)
            EverythingFailed(DaduResponse.Failure(request.exception?.Message ?? "no answer"));
        else if (response.status >= 400)
            EverythingFailed(DaduResponse.Failure($"status {response.status}"));
        else if (Json.ReadMap(response.Text) is not { } answer)
            EverythingFailed(DaduResponse.Failure(Corrupt));
        else if (answer.ContainsKey("error"))
            EverythingFailed(DaduResponse.Failure("error"));
        else if (answer.GetValueOrDefault("calls") is not List<object?> { Count: > 0 } entries)
            EverythingFailed(DaduResponse.Failure(Corrupt));
        else
            for (var i = 0; i < calls.Count; i++)
                calls[i].Answer(i < entries.Count ? DaduResponse.Read(entries[i]) : DaduResponse.Failure(Corrupt));
    }

    private void EverythingFailed(DaduResponse failure)
    {
        foreach (var call in calls)
            call.Answer(failure);
    }
}
