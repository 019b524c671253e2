using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace HTTP;

/// <summary>
/// One request to a web server. It runs in the background: the caller checks <see cref="isDone"/>, or gets a call between
/// frames. Redirects are followed, and an attempt that gets no answer is made up to three times.
/// </summary>
public sealed partial class Request(string method, string address, byte[]? body = null)
{
    internal const int LargestBody = 64 << 20;

    private const int maximumRedirects = 8;
    private const int maximumRetry = 3;

    private static readonly StrongBox<HttpClient> Client = new(MakeClient(MakeHandler()));

    private readonly CancellationTokenSource ending = new();

    // Kept from the start: what a game still sends as it ends must not reach the servers of the next game in this process.
    private readonly HttpClient client = Client.Value!;

    private bool sent, isAbandoned;
    private bool done;
    private Response? answer;
    private Exception? failure;

    /// <summary>Carries the requests. Stand-ins and tests set their own.</summary>
    public static HttpMessageHandler Handler
    {
        set => Client.Value = MakeClient(value);
    }

    /// <summary>The address; after redirects, the one that the answer came from.</summary>
    public Uri uri { get; private set; } = new(address, UriKind.Absolute);

    public Headers headers { get; } = new();

    /// <summary>Whether it waits behind all other requests.</summary>
    public bool lowPriority { get; set; }

    /// <summary>Seconds for all attempts together; then the request ends without an answer.</summary>
    public float patience { get; set; } = 60f;

    /// <summary>Seconds after which the caller is called back in any case.</summary>
    internal float callerPatience { get; init; } = 6f;

    /// <summary>Whether only this server may read the body: a redirect to another one then ends the request.</summary>
    public bool staysOnServer { get; init; }

    /// <summary>Makes the request fail at once, to try the game without a server.</summary>
    public bool artificialFailure { get; set; }

    /// <summary>Delays the request, to try the game with a slow server.</summary>
    public int artificialLatencyMilliseconds { get; set; }

    /// <summary>The share of the answer that has arrived, from 0 to 1; 0 if the server doesn't say how long it is.</summary>
    public float progress { get; private set; }

    /// <summary>The answer; null when none came.</summary>
    public Response? response => isDone ? answer : null;

    /// <summary>Why the request failed; null if there is an answer, or if no server could be found.</summary>
    public Exception? exception => isDone ? failure : null;

    /// <summary>Whether the request has ended. Nothing else about it changes afterwards.</summary>
    public bool isDone => done && !isAbandoned;

    public static HttpMessageHandler MakeHandler() => new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        UseCookies = false,
    };

    /// <summary>A finished request whose answer didn't come over the network.</summary>
    public static Request Answered(string address, Response response) => new("POST", address) { answer = response, sent = true, done = true };

    public void Send()
    {
        if (sent)
            throw new InvalidOperationException("Request has already completed.");
        sent = true;
        RequestQueue.Enqueue(this);
    }

    /// <summary>Calls back exactly once, between two frames and after 6 seconds at the latest. A request that isn't done by then is given up.</summary>
    public void Send(Action<Request> requestHandler)
    {
        Send();
        CoroutineHelper.Instance.StartRoutine(WaitFor(requestHandler));
    }

    /// <summary>Calls back however long it takes, with null when there was no connection. If the exchange broke off, it never calls back.</summary>
    public void Send(Action<Response?> responseHandler)
    {
        Send();
        CoroutineHelper.Instance.StartRoutine(WaitFor(responseHandler));
    }

    /// <summary>Marks the request as done, from any thread. The game sees this between two frames.</summary>
    internal void Finish() => App.Post(() => done = true);

    internal async Task Perform()
    {
        if (artificialLatencyMilliseconds > 0)
            await Background.Aside(Task.Delay(artificialLatencyMilliseconds)).ConfigureAwait(false);
        if (artificialFailure)
        {
            failure = new HttpRequestException("Artificially induced request error.");
            return;
        }
        var carriesSecrets = true;
        ending.CancelAfter(TimeSpan.FromSeconds(patience));
        for (int redirects = maximumRedirects, retries = maximumRetry; redirects > 0 && retries > 0;)
        {
            var wasWritten = true;
            try
            {
                answer = await Attempt(carriesSecrets, ending.Token).ConfigureAwait(false);
                failure = null;
                if (answer.status is not (301 or 302 or 307))
                    return;
                var target = Target(answer.headers.Get("Location"));
                // Another server must not see the passwords and cookies that are meant for the first.
                carriesSecrets &= Uri.Compare(uri, target, UriComponents.SchemeAndServer, UriFormat.SafeUnescaped, StringComparison.OrdinalIgnoreCase) == 0;
                if (staysOnServer && !carriesSecrets)
                    throw new InvalidOperationException("Redirected to another server");
                uri = target;
                redirects--;
                continue;
            }
            catch (Exception e) when (FoundNobody(e))
            {
                wasWritten = false;
            }
            catch (Exception e) when (e is HttpRequestException or IOException)
            {
                failure = new IOException("Server closed the connection:" + e);
            }
            catch (Exception e)
            {
                // Time is up, or the request itself is wrong: another attempt would end the same way.
                (answer, failure) = (null, e);
                return;
            }
            answer = null;
            if (wasWritten && SavedValue.Read(WQVRuntime.Current, "HTTPRequestAbortRetryIfWriteSucceeds", false))
                return;
            retries--;
        }
    }

    private bool FoundNobody(Exception error) => error switch
    {
        HttpRequestException e => e.HttpRequestError
            is HttpRequestError.ConnectionError or HttpRequestError.NameResolutionError or HttpRequestError.SecureConnectionError,
        OperationCanceledException => !ending.IsCancellationRequested,
        _ => false,
    };

    /// <summary>Makes a client without a timeout: each request has its own patience.</summary>
    private static HttpClient MakeClient(HttpMessageHandler handler) => new(handler) { Timeout = Timeout.InfiniteTimeSpan };

    private IEnumerator WaitFor(Action<Request> handler)
    {
        // Measured in real time, because the network doesn't get faster when the game's clock runs faster or jumps ahead.
        for (var since = Stopwatch.GetTimestamp(); !isDone && Stopwatch.GetElapsedTime(since).TotalSeconds <= callerPatience;)
            yield return null;
        if (!isDone)
        {
            isAbandoned = true;
            ending.Cancel();
        }
        handler(this);
    }

    private IEnumerator WaitFor(Action<Response?> handler)
    {
        while (!isDone)
            yield return null;
        if (exception is null)
            handler(response);
    }

    private Uri Target(string location)
    {
        if (location.Length == 0)
            throw new UriFormatException("The server does not say where to go");
        var target = new Uri(uri, location);
        return target.Scheme == Uri.UriSchemeHttp || target.Scheme == Uri.UriSchemeHttps
            ? target
            : throw new UriFormatException($"'{target}' is no web address");
    }
}
