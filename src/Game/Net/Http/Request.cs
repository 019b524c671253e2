using System.Net;
using System.Runtime.CompilerServices;
using System.Text;

namespace HTTP;

/// <summary>
/// One request to a web server. It runs beside the game: the caller looks at <see cref="isDone"/>, or gets a call between frames.
/// Redirects are followed, and an attempt without any answer is made three times.
/// </summary>
public sealed partial class Request
{
    internal const int LargestBody = 64 << 20;

    private const int maximumRedirects = 8;
    private const int maximumRetry = 3;

    private static readonly StrongBox<HttpClient> Client = new(MakeClient(MakeHandler()));

    private bool sent;
    private volatile bool done, isAbandoned;
    private Response? answer;
    private Exception? failure;

    public Request(string method, string uri, byte[]? bytes = null)
    {
        this.method = method;
        this.uri = new Uri(uri, UriKind.Absolute);
        this.bytes = bytes;
    }

    /// <summary>Sends a form.</summary>
    public Request(string uri, IEnumerable<KeyValuePair<string, string>> form)
        : this("POST", uri, new FormUrlEncodedContent(form).ReadAsByteArrayAsync().GetAwaiter().GetResult()) =>
        headers.Set("Content-Type", "application/x-www-form-urlencoded");

    /// <summary>An exchange that ended without a network.</summary>
    public static Request Answered(string uri, Response response)
    {
        var request = new Request("POST", uri) { answer = response, sent = true };
        request.Finish();
        return request;
    }

    /// <summary>What carries the requests; stand-ins and tests put their own in its place.</summary>
    public static HttpMessageHandler Handler
    {
        set => Client.Value = MakeClient(value);
    }

    public string method { get; set; }

    /// <summary>The body; null or empty for none.</summary>
    public byte[]? bytes { get; set; }

    /// <summary>After a redirect, where the answer came from.</summary>
    public Uri uri { get; private set; }

    public Headers headers { get; } = new();

    /// <summary>Waits behind all others.</summary>
    public bool lowPriority { get; set; }

    /// <summary>Seconds for all attempts together; then the request ends without an answer.</summary>
    public float patience { get; set; } = 60f;

    /// <summary>Lets it begin later, to try the game with a slow server.</summary>
    public int artificialLatencyMilliseconds { get; set; }

    /// <summary>Lets it fail at once, to try the game without a server.</summary>
    public bool artificialFailure { get; set; }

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

    public void Send()
    {
        if (sent)
            throw new InvalidOperationException("Request has already completed.");
        sent = true;
        RequestQueue.Enqueue(this);
    }

    /// <inheritdoc cref="SimpleWWW.Send(Request, Action{Request})"/>
    public void Send(Action<Request> requestHandler) => SimpleWWW.Instance.Send(this, requestHandler);

    /// <inheritdoc cref="SimpleWWW.Send(Request, Action{Response?})"/>
    public void Send(Action<Response?> responseHandler) => SimpleWWW.Instance.Send(this, responseHandler);

    internal void Finish() => done = true;

    /// <summary>Whoever waited has gone: what still comes belongs to nobody.</summary>
    internal void Abandon() => isAbandoned = true;

    internal async Task Perform()
    {
        if (artificialLatencyMilliseconds > 0)
            await Task.Delay(artificialLatencyMilliseconds).ConfigureAwait(false);
        if (artificialFailure)
        {
            failure = new HttpRequestException("Artificially induced request error.");
            return;
        }
        var redirects = maximumRedirects;
        var retries = maximumRetry;
        var carriesSecrets = true;
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(patience));
        while (redirects > 0 && retries > 0)
        {
            bool wasWritten;
            try
            {
                answer = await Attempt(carriesSecrets, limit.Token).ConfigureAwait(false);
                failure = null;
                if (answer.status is not (301 or 302 or 307))
                    return;
                var target = Target(answer.headers.Get("Location"));
                // Another server is none of the old one's business.
                carriesSecrets &= Uri.Compare(uri, target, UriComponents.SchemeAndServer, UriFormat.SafeUnescaped, StringComparison.OrdinalIgnoreCase) == 0;
                uri = target;
                redirects--;
                continue;
            }
            catch (HttpRequestException e)
            {
                wasWritten = e.HttpRequestError is not (HttpRequestError.ConnectionError or HttpRequestError.NameResolutionError or HttpRequestError.SecureConnectionError);
                if (wasWritten)
                    failure = new IOException("Server closed the connection:" + e);
            }
            catch (OperationCanceledException) when (!limit.IsCancellationRequested)
            {
                // Nobody took the connection.
                wasWritten = false;
            }
            catch (IOException e)
            {
                (wasWritten, failure) = (true, new IOException("Server closed the connection:" + e));
            }
            catch (Exception e)
            {
                // The patience is over, or the request itself is wrong: another attempt would end alike.
                (answer, failure) = (null, e);
                return;
            }
            answer = null;
            if (wasWritten && QXUtil.GetOrDefault(WQVRuntime.Current, "HTTPRequestAbortRetryIfWriteSucceeds", false))
                return;
            retries--;
        }
    }

    /// <summary>Each request has a patience of its own.</summary>
    private static HttpClient MakeClient(HttpMessageHandler handler) => new(handler) { Timeout = Timeout.InfiniteTimeSpan };

    private Uri Target(string location)
    {
        if (location.Length == 0)
            throw new UriFormatException("The server does not say where to go");
        var target = new Uri(uri, location);
        return target.Scheme == Uri.UriSchemeHttp || target.Scheme == Uri.UriSchemeHttps ? target : throw new UriFormatException($"'{target}' is no web address");
    }
}
