using System.Net;
using System.Net.Http.Headers;
using System.Runtime.CompilerServices;

namespace HTTP;

/// <summary>
/// One request to a web server. It runs beside the game: the caller looks at <see cref="isDone"/>, or gets a call between frames.
/// Redirects are followed, and an attempt without any answer is made three times.
/// </summary>
public sealed class Request
{
    private const int maximumRedirects = 8;
    private const int maximumRetry = 3;
    private const int LargestBody = 64 << 20;

    /// <summary>How long a caller who waits for the answer has patience.</summary>
    private const float HandlerSeconds = 6f;

    private static readonly StrongBox<HttpClient> Client = new(new HttpClient(MakeHandler()) { Timeout = TimeSpan.FromSeconds(60) });

    private readonly byte[]? bytes;
    private bool sent;
    private volatile bool done;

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

    /// <summary>What carries the requests; stand-ins and tests put their own in its place.</summary>
    public static HttpMessageHandler Handler
    {
        set => Client.Value = new HttpClient(value) { Timeout = TimeSpan.FromSeconds(60) };
    }

    public string method { get; }

    /// <summary>After a redirect, where the answer came from.</summary>
    public Uri uri { get; private set; }

    public Headers headers { get; } = new();

    /// <summary>Waits behind all others.</summary>
    public bool lowPriority { get; init; }

    /// <summary>Null when none came.</summary>
    public Response? response { get; private set; }

    /// <summary>Why an exchange that had begun broke off.</summary>
    public Exception? exception { get; private set; }

    /// <summary>Everything else is final once this is true.</summary>
    public bool isDone => done;

    public static HttpMessageHandler MakeHandler() => new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        AutomaticDecompression = DecompressionMethods.GZip,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        CookieContainer = new CookieContainer(),
    };

    public void Send()
    {
        if (sent)
            throw new InvalidOperationException("Request has already completed.");
        sent = true;
        RequestQueue.Enqueue(this);
    }

    /// <summary>Calls back once between frames, after 6 s at the latest; without an answer the response is null.</summary>
    public void Send(Action<Request> requestHandler)
    {
        Send();
        CoroutineHelper.Instance.StartRoutine(Wait(requestHandler));
    }

    /// <summary>Calls back once the answer is there, however late, and not at all when the exchange broke off.</summary>
    public void Send(Action<Response?> responseHandler)
    {
        Send();
        CoroutineHelper.Instance.StartRoutine(Wait(responseHandler));
    }

    internal void Finish() => done = true;

    internal async Task Perform()
    {
        var redirects = maximumRedirects;
        var retries = maximumRetry;
        var carriesSecrets = true;
        while (redirects > 0 && retries > 0)
        {
            bool wasWritten;
            try
            {
                (response, wasWritten) = (await Attempt(carriesSecrets).ConfigureAwait(false), true);
                exception = null;
                if (response.status is not (301 or 302 or 307))
                    return;
                var target = new Uri(uri, response.headers.Get("Location"));
                if (target.Scheme != Uri.UriSchemeHttp && target.Scheme != Uri.UriSchemeHttps)
                    throw new UriFormatException($"'{target}' is no web address");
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
                    exception = new IOException("Server closed the connection:" + e);
            }
            catch (Exception e) when (e is IOException or OperationCanceledException)
            {
                (wasWritten, exception) = (true, new IOException("Server closed the connection:" + e));
            }
            catch (Exception e) when (e is UriFormatException or FormatException or InvalidOperationException)
            {
                (response, exception) = (null, e);
                return;
            }
            response = null;
            if (wasWritten && QXUtil.GetOrDefault(WQVRuntime.Current, "HTTPRequestAbortRetryIfWriteSucceeds", false))
                return;
            retries--;
        }
    }

    private async Task<Response> Attempt(bool carriesSecrets)
    {
        using var message = new HttpRequestMessage(new HttpMethod(method.ToUpperInvariant()), uri);
        if (bytes is { Length: > 0 })
            message.Content = new ByteArrayContent(bytes);
        foreach (var (name, value) in headers.Lines)
            if ((carriesSecrets || !IsSecret(name)) && !message.Headers.TryAddWithoutValidation(name, value))
                message.Content?.Headers.TryAddWithoutValidation(name, value);
        using var answer = await Client.Value!.SendAsync(message, HttpCompletionOption.ResponseHeadersRead).ConfigureAwait(false);
        await answer.Content.LoadIntoBufferAsync(LargestBody).ConfigureAwait(false);
        var read = new Response
        {
            status = (int)answer.StatusCode,
            message = answer.ReasonPhrase ?? "",
            Bytes = await answer.Content.ReadAsByteArrayAsync().ConfigureAwait(false),
        };
        Copy(answer.Headers, read.headers);
        Copy(answer.Content.Headers, read.headers);
        return read;
    }

    private static void Copy(HttpHeaders from, Headers to)
    {
        foreach (var (name, values) in from)
            foreach (var value in values)
                to.Add(name, value);
    }

    private static bool IsSecret(string name) => name.Contains("authorization", StringComparison.OrdinalIgnoreCase) || name.Equals("Cookie", StringComparison.OrdinalIgnoreCase);

    private IEnumerator Wait(Action<Request> handler)
    {
        var until = Clock.RealTime + HandlerSeconds;
        while (!done && Clock.RealTime < until)
            yield return null;
        // What comes later belongs to nobody.
        handler(done ? this : new Request(method, uri.AbsoluteUri));
    }

    private IEnumerator Wait(Action<Response?> handler)
    {
        while (!done)
            yield return null;
        if (exception is null)
            handler(response);
    }
}
