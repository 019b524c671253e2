using System.Net;

namespace Shopvane.LocalServices;

/// <summary>
/// Answers web requests for addresses under <see cref="Address"/> inside this program, and lets all others out. Each stand-in adds
/// what it answers under a path of its own.
/// </summary>
public sealed class LocalWebServer() : DelegatingHandler(HTTP.Request.MakeHandler())
{
    /// <summary>No real host can have this name.</summary>
    public const string Address = "http://shopvane.invalid/";

    private readonly Dictionary<string, Func<HttpRequestMessage, byte[]?>> answers = [];

    /// <param name="path">What the address goes on with, as in "runtime/"; the longest that fits answers.</param>
    /// <param name="answer">Runs on any thread. Null is "not found".</param>
    public void Add(string path, Func<HttpRequestMessage, byte[]?> answer)
    {
        lock (answers)
            answers[path] = answer;
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        var address = request.RequestUri?.AbsoluteUri ?? "";
        return address.StartsWith(Address, StringComparison.Ordinal)
            ? Task.FromResult(Answer(request, address[Address.Length..]))
            : base.SendAsync(request, cancellation);
    }

    private HttpResponseMessage Answer(HttpRequestMessage request, string path)
    {
        Func<HttpRequestMessage, byte[]?>? answer;
        lock (answers)
            answer = answers.Where(pair => path.StartsWith(pair.Key, StringComparison.Ordinal)).MaxBy(static pair => pair.Key.Length).Value;
        var body = answer?.Invoke(request);
        return new HttpResponseMessage(body is null ? HttpStatusCode.NotFound : HttpStatusCode.OK)
        {
            Content = new ByteArrayContent(body ?? []),
            RequestMessage = request,
        };
    }
}
