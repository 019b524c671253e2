using System.Net.Http.Headers;
using System.Runtime.CompilerServices;
using System.Text;

namespace Shopvane.Engine;

/// <summary>
/// One request to a web server, or for a file when the address is a file's. A routine can yield it; it is over between frames,
/// with either an <see cref="Error"/> or an answer. A status of 400 or more is an error too.
/// </summary>
public sealed class WebRequest : Wait
{
    private const int LargestAnswer = 256 << 20;

    private static readonly StrongBox<HttpClient> Client = new(new HttpClient { Timeout = Timeout.InfiniteTimeSpan });

    private readonly CancellationTokenSource cancelling = new();

    private WebRequest(string address) => Address = address;

    /// <summary>What answers the requests; tests put their own in its place.</summary>
    public static HttpMessageHandler Handler
    {
        set => Client.Value = new HttpClient(value) { Timeout = Timeout.InfiniteTimeSpan };
    }

    public string Address { get; }

    public bool IsDone { get; private set; }

    /// <summary>Null when all went well.</summary>
    public string? Error { get; private set; }

    /// <summary>0 when no server answered.</summary>
    public int Status { get; private set; }

    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    public IReadOnlyDictionary<string, string> Headers { get; private set; } = new Dictionary<string, string>();

    public static WebRequest Get(string address, float seconds = 30f, IEnumerable<KeyValuePair<string, string>>? headers = null) =>
        Begin(address, HttpMethod.Get, null, seconds, headers);

    public static WebRequest Post(string address, byte[] body, string contentType = "application/octet-stream", float seconds = 30f, IEnumerable<KeyValuePair<string, string>>? headers = null)
    {
        var content = new ByteArrayContent(body);
        content.Headers.ContentType = MediaTypeHeaderValue.Parse(contentType);
        return Begin(address, HttpMethod.Post, content, seconds, headers);
    }

    /// <summary>Sends a form.</summary>
    public static WebRequest Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float seconds = 30f, IEnumerable<KeyValuePair<string, string>>? headers = null) =>
        Begin(address, HttpMethod.Post, new FormUrlEncodedContent(fields), seconds, headers);

    /// <summary>Ends it now, as an error.</summary>
    public void Cancel()
    {
        if (!IsDone)
            cancelling.Cancel();
    }

    protected internal override bool IsOver(Routine routine) => IsDone;

    private static WebRequest Begin(string address, HttpMethod method, HttpContent? content, float seconds, IEnumerable<KeyValuePair<string, string>>? headers)
    {
        var request = new WebRequest(address);
        request.cancelling.CancelAfter(TimeSpan.FromSeconds(seconds));
        _ = Task.Run(async () =>
        {
            var answer = await request.Answer(method, content, headers).ConfigureAwait(false);
            App.Post(() => request.Finish(answer));
        });
        return request;
    }

    private async Task<(int Status, byte[] Bytes, Dictionary<string, string> Headers, string? Error)> Answer(HttpMethod method, HttpContent? content, IEnumerable<KeyValuePair<string, string>>? headers)
    {
        var received = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        try
        {
            if (!Uri.TryCreate(Address, UriKind.Absolute, out var uri))
                return (0, [], received, $"'{Address}' is no address");
            if (uri.IsFile)
                return (200, await File.ReadAllBytesAsync(uri.LocalPath, cancelling.Token).ConfigureAwait(false), received, null);
            using var message = new HttpRequestMessage(method, uri) { Content = content };
            foreach (var (name, value) in headers ?? [])
                if (!message.Headers.TryAddWithoutValidation(name, value))
                    content?.Headers.TryAddWithoutValidation(name, value);
            using var response = await Client.Value!.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancelling.Token).ConfigureAwait(false);
            foreach (var (name, values) in response.Headers.Concat(response.Content.Headers))
                received[name] = string.Join(",", values);
            await using var stream = await response.Content.ReadAsStreamAsync(cancelling.Token).ConfigureAwait(false);
            var bytes = await ReadAll(stream).ConfigureAwait(false);
            var status = (int)response.StatusCode;
            return (status, bytes, received, status >= 400 ? $"{status} {response.ReasonPhrase}" : null);
        }
        catch (OperationCanceledException)
        {
            return (0, [], received, "The request was cancelled or took too long");
        }
        catch (Exception e) when (e is HttpRequestException or IOException or UnauthorizedAccessException or InvalidOperationException or NotSupportedException)
        {
            return (0, [], received, e.Message);
        }
    }

    private async Task<byte[]> ReadAll(Stream stream)
    {
        var result = new MemoryStream();
        var buffer = new byte[1 << 16];
        for (int count; (count = await stream.ReadAsync(buffer, cancelling.Token).ConfigureAwait(false)) > 0;)
        {
            result.Write(buffer, 0, count);
            if (result.Length > LargestAnswer)
                throw new IOException("The answer is larger than any that the game expects");
        }
        return result.ToArray();
    }

    private void Finish((int Status, byte[] Bytes, Dictionary<string, string> Headers, string? Error) answer)
    {
        (Status, Bytes, Headers, Error) = answer;
        IsDone = true;
        cancelling.Dispose();
    }
}
