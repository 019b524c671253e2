using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace HTTP;

/// <summary>
/// One request to a web server. It runs beside the game: the caller looks at <see cref="isDone"/>, or gets a call between frames.
/// Redirects are followed, and an attempt without any answer is made three times.
/// </summary>
public sealed partial class Request(string method, string address, byte[]? body = null)
{
    internal const int LargestBody = 64 << 20;

    private const int maximumRedirects = 8;
    private const int maximumRetry = 3;

    private static readonly StrongBox<HttpClient> Client = new(MakeClient(MakeHandler()));

    private readonly CancellationTokenSource ending = new();

    // What a game still sends as it ends is not for the servers of the next one in this process.
    private readonly HttpClient client = Client.Value!;

    private bool sent, isAbandoned;
    private bool done;
    private Response? answer;
    private Exception? failure;

    /// <summary>What carries the requests; stand-ins and tests put their own in its place.</summary>
    public static HttpMessageHandler Handler
    {
        set => Client.Value = MakeClient(value);
    }

    /// <summary>After a redirect, where the answer came from.</summary>
    public Uri uri { get; private set; } = new(address, UriKind.Absolute);

    public Headers headers { get; } = new();

    /// <summary>Waits behind all others.</summary>
    public bool lowPriority { get; set; }

    /// <summary>Seconds for all attempts together; then the request ends without an answer.</summary>
    public float patience { get; set; } = 60f;

    /// <summary>Seconds that a caller waits for the request.</summary>
    internal float callerPatience { get; init; } = 6f;

    /// <summary>For a body that only this server may read: a redirect to another one ends the request.</summary>
    public bool staysOnServer { get; init; }

    /// <summary>Lets it fail at once, to try the game without a server.</summary>
    public bool artificialFailure { get; set; }

    /// <summary>Lets it wait first, to try the game with a slow server.</summary>
    public int artificialLatencyMilliseconds { get; set; }

    /// <summary>How much of the answer has come, from 0 to 1; 0 as long as the server doesn't say how long it is.</summary>
    public float progress { get; private set; }

    /// <summary>Null when none came.</summary>
    public Response? response => isDone ? answer : null;

    /// <summary>Why an exchange that had begun broke off.</summary>
    public Exception? exception => isDone ? failure : null;

    /// <summary>Everything else is final once this is true.</summary>
    public bool isDone => done && !isAbandoned;

    public static HttpMessageHandler MakeHandler() => new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        UseCookies = false,
    };

    /// <summary>An exchange that ended without a network.</summary>
    public static Request Answered(string address, Response response) => new("POST", address) { answer = response, sent = true, done = true };

    public void Send()
    {
        if (sent)
            throw new InvalidOperationException("Request has already completed.");
        sent = true;
        RequestQueue.Enqueue(this);
    }

    /// <summary>Calls back exactly once, between two frames and after 6 s at the latest. What is not done by then is given up.</summary>
    public void Send(Action<Request> requestHandler)
    {
        Send();
        CoroutineHelper.Instance.StartRoutine(WaitFor(requestHandler));
    }

    /// <summary>Calls back however long it takes, with null when there was no connection. An exchange that broke off is never heard of.</summary>
    public void Send(Action<Response?> responseHandler)
    {
        Send();
        CoroutineHelper.Instance.StartRoutine(WaitFor(responseHandler));
    }

    /// <summary>From any thread. The game sees it between two frames.</summary>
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
                // Another server is none of the old one's business.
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
                // The patience is over, or the request itself is wrong: another attempt would end alike.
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

    /// <summary>Each request has a patience of its own.</summary>
    private static HttpClient MakeClient(HttpMessageHandler handler) => new(handler) { Timeout = Timeout.InfiniteTimeSpan };

    private IEnumerator WaitFor(Action<Request> handler)
    {
        // A network is no faster when the game's own clock is, or jumps ahead.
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
