using System.Collections.Concurrent;
using System.Net;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Answers web requests under <see cref="Address"/> within this program, and lets all others out. Each stand-in adds the paths that it answers.
/// </summary>
public sealed class LocalWebServer() : DelegatingHandler(HTTP.Request.MakeHandler())
{
    /// <summary>The top-level domain "invalid" is reserved: no real host can have this name.</summary>
    public const string Address = "http://shopvane.invalid/";

    private readonly Dictionary<string, Func<HttpRequestMessage, Task<byte[]?>>> answers = [];
    private readonly AnsweredRequests<Task<byte[]?>> answered = new();

    /// <summary>Faults to imitate, by the path of the service. Services that aren't listed answer correctly.</summary>
    public ConcurrentDictionary<string, AnswerKind> Answers { get; } = [];

    /// <summary>Paths that have an answer.</summary>
    public IReadOnlyList<string> Services
    {
        get
        {
            lock (answers)
                return [.. answers.Keys.Order(StringComparer.Ordinal)];
        }
    }

    /// <summary>How long a late answer takes: longer than any caller waits.</summary>
    public TimeSpan Lateness { get; set; } = TimeSpan.FromSeconds(10);

    /// <param name="path">The beginning of what follows <see cref="Address"/>, such as "runtime/". The longest one that fits answers.</param>
    /// <param name="answer">Called on any thread. Null means "not found".</param>
    public void Add(string path, Func<HttpRequestMessage, byte[]?> answer) => AddLater(path, request => Task.FromResult(answer(request)));

    /// <summary>Like <see cref="Add"/>, for an answer that needs the game's data: it is worked out between two frames.</summary>
    public void AddBetweenFrames(string path, Func<HttpRequestMessage, byte[]?> answer) => AddLater(path, request =>
    {
        var done = new TaskCompletionSource<byte[]?>(TaskCreationOptions.RunContinuationsAsynchronously);
        App.Post(() =>
        {
            try
            {
                done.SetResult(answer(request));
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        });
        return Background.Aside(done.Task);
    });

    /// <summary>Like <see cref="Add"/>, for an answer that takes time.</summary>
    public void AddLater(string path, Func<HttpRequestMessage, Task<byte[]?>> answer)
    {
        lock (answers)
            answers[path] = answer;
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        var address = request.RequestUri?.AbsoluteUri ?? "";
        return address.StartsWith(Address, StringComparison.Ordinal)
            ? Answer(request, address[Address.Length..], cancellation)
            : base.SendAsync(request, cancellation);
    }

    private async Task<HttpResponseMessage> Answer(HttpRequestMessage request, string path, CancellationToken cancellation)
    {
        KeyValuePair<string, Func<HttpRequestMessage, Task<byte[]?>>> service;
        lock (answers)
            service = answers.Where(pair => path.StartsWith(pair.Key, StringComparison.Ordinal)).MaxBy(static pair => pair.Key.Length);
        var body = service.Value is { } answer
            ? await Answer(request, answer, Answers.GetValueOrDefault(service.Key), cancellation).ConfigureAwait(false)
            : null;
        return new HttpResponseMessage(body is null ? HttpStatusCode.NotFound : HttpStatusCode.OK)
        {
            Content = new ByteArrayContent(body ?? []),
            RequestMessage = request,
        };
    }

    private async Task<byte[]?> Answer(
        HttpRequestMessage request, Func<HttpRequestMessage, Task<byte[]?>> answer, AnswerKind kind, CancellationToken cancellation)
    {
        if (kind == AnswerKind.Never)
            await Background.Aside(Task.Delay(Timeout.Infinite, cancellation)).ConfigureAwait(false);
        if (kind == AnswerKind.Twice)
        {
            var sent = request.Content is { } content ? await content.ReadAsByteArrayAsync(cancellation).ConfigureAwait(false) : [];
            await AnswerOnce().WaitAsync(cancellation).ConfigureAwait(false);
            request.Content = new ByteArrayContent(sent);
        }
        var body = await AnswerOnce().WaitAsync(cancellation).ConfigureAwait(false);
        if (kind == AnswerKind.Late)
            await Background.Aside(Task.Delay(Lateness, cancellation)).ConfigureAwait(false);
        return kind == AnswerKind.Wrong ? "<html>"u8.ToArray() : body;

        Task<byte[]?> AnswerOnce() =>
            answered.Once(request.Headers.TryGetValues(RequestNumbers.Key, out var numbers) ? numbers.First() : null, () => answer(request))!;
    }
}
