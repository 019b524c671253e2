namespace HTTP;

/// <summary>Looks at running requests once a frame and calls back on the game's thread.</summary>
public sealed class SimpleWWW : Component
{
    /// <summary>How long a caller who waits for the request has patience.</summary>
    private const float HandlerSeconds = 6f;

    private static SimpleWWW? _instance;

    public static SimpleWWW Instance => _instance != null ? _instance : _instance = new SceneObject("SimpleWWW") { KeepAcrossLoads = true }.Add<SimpleWWW>();

    /// <summary>Calls back exactly once, after 6 s at the latest; without an answer the response is null.</summary>
    public void Send(Request request, Action<Request> requestDelegate)
    {
        request.Send();
        StartRoutine(Wait(request, requestDelegate));
    }

    /// <summary>Calls back once the answer is there, however late, and not at all when the exchange broke off.</summary>
    public void Send(Request request, Action<Response?> responseDelegate)
    {
        request.Send();
        StartRoutine(Wait(request, responseDelegate));
    }

    private static IEnumerator Wait(Request request, Action<Request> handler)
    {
        var outTime = Clock.RealTime + HandlerSeconds;
        while (!request.isDone && Clock.RealTime <= outTime)
            yield return null;
        if (!request.isDone)
            request.Abandon();
        handler(request);
    }

    private static IEnumerator Wait(Request request, Action<Response?> handler)
    {
        while (!request.isDone)
            yield return null;
        if (request.exception is null)
            handler(request.response);
    }
}
