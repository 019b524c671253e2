using System.Runtime.CompilerServices;
using System.Text;

namespace Shopvane.Engine;

/// <summary>
/// A question to a web server. A routine can yield it; it is over between frames, with either an <see cref="Error"/> or an answer.
/// A status of 400 or more is an error too.
/// </summary>
public sealed class WebRequest : Wait
{
    private const int LargestAnswer = 256 << 20;

    private static readonly StrongBox<HttpClient> Client = new(MakeClient(new HttpClientHandler()));

    private WebRequest() { }

    /// <summary>What answers the requests; the local services put their own in its place.</summary>
    public static HttpMessageHandler Handler
    {
        set => Client.Value = MakeClient(value);
    }

    public bool IsDone { get; private set; }

    /// <summary>Null when all went well.</summary>
    public string? Error { get; private set; }

    public string Text { get; private set; } = "";

    public static WebRequest Get(string address)
    {
        var request = new WebRequest();
        _ = Task.Run(async () =>
        {
            var (text, error) = await Ask(address).ConfigureAwait(false);
            App.Post(() => (request.Text, request.Error, request.IsDone) = (text, error, true));
        });
        return request;
    }

    protected internal override bool IsOver(Routine routine) => IsDone;

    private static HttpClient MakeClient(HttpMessageHandler handler) =>
        new(handler) { Timeout = TimeSpan.FromSeconds(30), MaxResponseContentBufferSize = LargestAnswer };

    private static async Task<(string Text, string? Error)> Ask(string address)
    {
        try
        {
            using var response = await Client.Value!.GetAsync(address).ConfigureAwait(false);
            var bytes = await response.Content.ReadAsByteArrayAsync().ConfigureAwait(false);
            var status = (int)response.StatusCode;
            return (Encoding.UTF8.GetString(bytes), status >= 400 ? $"{status} {response.ReasonPhrase}" : null);
        }
        catch (Exception e)
        {
            // Whatever it was: somebody waits for the end.
            return ("", e.Message);
        }
    }
}
