/*
 * Sends requests of HTTP.Request over real sockets to a listener on this computer. A test sets
 * answer, sends, and waits in WaitFor until the request is done or its caller has been called;
 * meanwhile Serve records what arrived in asked and writes the answer's bytes unchanged. Serve
 * runs on other threads, so answer must be set before sending, and asked is locked while requests
 * may still arrive.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Shopvane.FrameworkTests;

/// <summary>The game's web client against a plain server that sends exactly the bytes of each case.</summary>
public sealed class HttpTests : GameTest
{
    /// <summary>
    /// Port 0 lets the system choose a free port.
    /// </summary>
    private readonly TcpListener server = new(IPAddress.Loopback, 0);
    private readonly List<string> asked = [];
    /// <summary>
    /// Releases the connections that Serve holds open without an answer.
    /// </summary>
    private readonly CancellationTokenSource ending = new();
    /// <summary>
    /// Gets the request's text and returns the bytes to send. Null means that the connection stays
    /// open and silent.
    /// </summary>
    private Func<string, byte[]?> answer = static _ => [];

    public HttpTests()
    {
        // Handler is static, so it has to be in place before a test's first request.
        HTTP.Request.Handler = HTTP.Request.MakeHandler();
        server.Start();
        // Serve isn't awaited, so several connections are served side by side. The loop ends when
        // disposing the listener makes the accept fail.
        _ = Task.Run(async () =>
        {
            while (true)
                _ = Serve(await server.AcceptTcpClientAsync());
        });
    }

    private string Address => $"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/";

    public override void Dispose()
    {
        ending.Cancel();
        server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// A body shorter than its Content-Length and an answer that isn't HTTP give no response, shown
    /// here as status 0. A body that isn't really gzip keeps its status and loses its text.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 3\r\n\r\nabc", 200, "abc")]
    [InlineData("HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n2\r\nab\r\n1\r\nc\r\n0\r\n\r\n", 200, "abc")]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", 404, "gone")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Type: text/html; charset=\"latin1\"\r\nContent-Length: 1\r\n\r\né", 200, "é")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Type: text/plain; charset=gb2312\r\nContent-Length: 2\r\n\r\n\u00D6\u00D0", 200, "中")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: 3\r\n\r\nabc", 200, "")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\ncut", 0, "")]
    [InlineData("no HTTP at all\r\n\r\n", 0, "")]
    public void ResponsesAreReadCompletelyOrNotAtAll(string sent, int status, string text)
    {
        // Latin1 turns each character up to U+00FF into the byte of the same value, so the case's
        // text is the exact bytes sent.
        answer = _ => Encoding.Latin1.GetBytes(sent);
        var request = Ask("x");
        Assert.Equal((status, text), (request.response?.status ?? 0, request.response?.Text ?? ""));
        // Failed transfers are tried three times in all. An error status such as 404 is a complete
        // answer and isn't repeated.
        Assert.Equal(status == 0 ? 3 : 1, asked.Count);
    }

    [Fact]
    public void GzippedResponseBodiesAreDecompressed()
    {
        var packed = new MemoryStream();
        // The zip stream must be closed before packed is read, since closing writes the end of the
        // gzip data. With leaveOpen, packed stays usable.
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            zip.Write("fresh bread"u8);
        var head = $"HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: {packed.Length}\r\n\r\n";
        answer = _ => [.. Encoding.Latin1.GetBytes(head), .. packed.ToArray()];
        Assert.Equal("fresh bread", Ask("x").response!.Text);
    }

    [Fact]
    public void RedirectsToAnotherHostDoNotCarryCredentials()
    {
        // The redirect leads to the same listener, but by the name localhost instead of its
        // number, which makes it another host to the client.
        answer = request => Encoding.Latin1.GetBytes(request.Contains("/there")
            ? "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok"
            : $"HTTP/1.1 302 Found\r\nLocation: {Address.Replace("127.0.0.1", "localhost")}there\r\nContent-Length: 0\r\n\r\n");
        var request = new HTTP.Request("post", Address + "here", "bread"u8.ToArray());
        request.headers.Add("Authorization", "Bearer secret");
        request.Send();
        WaitFor(() => request.isDone);
        Assert.Equal(("ok", "/there"), (request.response?.Text, request.uri.AbsolutePath));
        Assert.Contains("secret", asked[0]);
        Assert.DoesNotContain("secret", asked[1]);
        // The method survives the 302, while the Authorization header is dropped.
        Assert.StartsWith("POST", asked[1]);
        // A request object can be sent once.
        Assert.Throws<InvalidOperationException>(request.Send);

        asked.Clear();
        // With staysOnServer the redirect isn't followed: one request arrives and there is no
        // response.
        request = new HTTP.Request("post", Address + "here", "secret"u8.ToArray()) { staysOnServer = true };
        request.Send();
        WaitFor(() => request.isDone);
        Assert.Equal((null, 1), (request.response, asked.Count));
    }

    [Fact]
    public void InvalidRedirectsAndAddressesEndTheRequestWithAnError()
    {
        // A redirect without a Location has no address to go to. It ends with an error at once
        // instead of being tried again.
        answer = static _ => "HTTP/1.1 302 Found\r\nContent-Length: 0\r\n\r\n"u8.ToArray();
        var request = Ask("x");
        Assert.Equal((1, true), (asked.Count, request is { response: null, exception: UriFormatException }));
        request = new HTTP.Request("GET", "ftp://127.0.0.1/");
        request.Send();
        WaitFor(() => request.isDone);
        Assert.NotNull(request.exception);
    }

    [Fact]
    public void ARequestThatReachedTheServerIsNotRetriedIfTheSettingForbidsIt()
    {
        WQVRuntime.Current["HTTPRequestAbortRetryIfWriteSucceeds"] = true;
        answer = static _ => "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\ncut"u8.ToArray();
        // The same cut answer as above, which is otherwise asked for three times, now ends after
        // one request.
        Assert.IsType<IOException>(Ask("x").exception);
        Assert.Single(asked);
        // The listener knows its chosen port only while it runs, so the address must be read
        // before Stop.
        var address = Address;
        server.Stop();
        var refused = new HTTP.Request("GET", address);
        refused.Send();
        WaitFor(() => refused.isDone);
        // A refused connection ends with neither a response nor an exception, so callers must
        // check the response itself.
        Assert.Equal((null, null), (refused.response, refused.exception));
    }

    [Fact]
    public void CookiesAreSentOnlyToTheirPath()
    {
        // The second cookie is malformed and must not spoil the first.
        answer = static _ => "HTTP/1.1 200 OK\r\nSet-Cookie: basket=apples; path=/shop\r\nSet-Cookie: =;;\r\nContent-Length: 0\r\n\r\n"u8.ToArray();
        Ask("shop/in");
        Ask("shop/out");
        Ask("farm");
        Assert.Equal([false, true, false], asked.Select(static request => request.Contains("Cookie: basket=apples")));
    }

    [Fact]
    public void HeadersKeepTheirSpellingAndAllValues()
    {
        var headers = new HTTP.Headers();
        headers.Add("Content-Type", "a");
        headers.Add("content-type", "b");
        // Names are compared without regard to case, and Get returns the first value. A missing
        // header gives an empty string, but asking for it leaves its name in Keys, as the check
        // below expects.
        Assert.Equal(("a", "b", ""), (headers.Get("CONTENT-TYPE"), headers.GetAll("Content-type")[1], headers.Get("none")));
        headers.Pop("content-type");
        headers.Set("content-type", "c");
        Assert.Equal(["Content-Type", "none"], headers.Keys);
        Assert.Equal(["c"], headers.GetAll("Content-Type"));
        // A line break in a value would start a header of its own, so it is refused.
        Assert.Throws<ArgumentException>(() => headers.Add("X", "1\r\nAuthorization: none"));
    }

    [Fact]
    public void AtMostFourRequestsRunAtOnceAndAtMostThreeOfLowPriority()
    {
        // Holds back the answers, so that requests under way stay under way until they have been
        // counted.
        using var gate = new ManualResetEventSlim();
        answer = _ =>
        {
            gate.Wait();
            return "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"u8.ToArray();
        };
        var requests = Enumerable.Range(0, 8).Select(i => new HTTP.Request("GET", $"{Address}{i}") { lowPriority = i < 4 }).ToList();
        requests.ForEach(request => request.Send());
        WaitFor(() => Count() == 4);
        // Gives a fifth request the time to show up, if one were let through.
        Thread.Sleep(50);
        Assert.Equal(4, Count());
        // Character 5 of "GET /3 HTTP/1.1" is the digit. Numbers 0 to 3 have low priority and were
        // sent first, yet one of them waits and leaves the fourth place to an ordinary request.
        lock (asked)
            Assert.Equal(3, asked.Count(line => line[5] < '4'));
        gate.Set();
        WaitFor(() => requests.TrueForAll(request => request.isDone));
    }

    [Fact]
    public void CallersAreCalledBackOnceEvenIfTheServerNeverAnswers()
    {
        var calls = new List<HTTP.Request>();
        answer = _ => null;
        new HTTP.Request("GET", Address + "never") { callerPatience = 0.5f }.Send(calls.Add);
        WaitFor(() => Count() == 1);
        // The server is given real seconds, not those of the game.
        Frames(70, 0.1f);
        // 7 seconds of game time have passed, far more than the patience of 0.5, and the caller
        // still waits.
        Assert.Empty(calls);
        WaitFor(() => calls.Count > 0);
        Frames(10, 0.1f);
        // Running out of callerPatience tells the caller but doesn't finish the request, whereas
        // patience, below, ends the request itself with an exception.
        Assert.Equal((null, false), (Assert.Single(calls).response, calls[0].isDone));
        var hurried = new HTTP.Request("GET", Address + "never") { patience = 0.2f };
        hurried.Send();
        WaitFor(() => hurried.isDone);
        Assert.Equal((null, true, 2), (hurried.response, hurried.exception is not null, Count()));
        new HTTP.Request("GET", Address) { artificialFailure = true }.Send(calls.Add);
        WaitFor(() => calls.Count == 2);
        Assert.NotNull(calls[1].exception);
        // Letters beyond ASCII become a percent sign and their UTF-16 number, 4E2D here, and not
        // the UTF-8 bytes of usual URL encoding.
        Assert.Equal("a%20b%2Fc%25%4E2D-_.~", HTTP.URL.Encode("a b/c%中-_.~"));
    }

    [Fact]
    public void AbandonedRequestsMakeRoomForNewOnes()
    {
        var calls = 0;
        answer = static request => request.Contains("never") ? null : "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nbread"u8.ToArray();
        // Four requests take up the four places. Unless they give them back when their callers are
        // released, the next one can't start.
        for (var i = 0; i < 4; i++)
            new HTTP.Request("GET", Address + "never") { callerPatience = 0.5f }.Send((HTTP.Request _) => calls++);
        WaitFor(() => calls == 4);
        Assert.Equal("bread", Ask("x").response?.Text);

        HTTP.Response? bread = null;
        new HTTP.Request("GET", Address).Send((HTTP.Response? response) => bread = response);
        WaitFor(() => bread is not null);
        Assert.Equal((200, "OK"), (bread!.status, bread.message));
    }

    [Fact]
    public void WhatStillWaitsWhenAGameEndsIsNotSentByTheNextOne()
    {
        answer = static request => request.Contains("never") ? null : "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"u8.ToArray();
        // These fill the four places, so the harvest request is still waiting when the next game
        // begins.
        for (var i = 0; i < 4; i++)
            new HTTP.Request("GET", Address + "never").Send();
        new HTTP.Request("GET", Address + "harvest").Send();
        WaitFor(() => Count() == 4);
        App.Begin();
        Assert.Equal(200, Ask("x").response?.status);
        Assert.DoesNotContain(asked, static request => request.Contains("harvest"));
    }

    private int Count()
    {
        lock (asked)
            return asked.Count;
    }

    private HTTP.Request Ask(string path)
    {
        var request = new HTTP.Request("GET", Address + path);
        request.Send();
        WaitFor(() => request.isDone);
        return request;
    }

    private async Task Serve(TcpClient client)
    {
        using (client)
        {
            var buffer = new byte[4096];
            var count = await client.GetStream().ReadAsync(buffer);
            var request = Encoding.Latin1.GetString(buffer, 0, count);
            // Recorded before the answer is made, so Count includes requests that are still being
            // answered.
            lock (asked)
                asked.Add(request);
            // An answer may block, as the one with the gate does, so it runs on a thread of its
            // own from the pool.
            if (await Task.Run(() => answer(request)) is { } bytes)
                await client.GetStream().WriteAsync(bytes);
            else
                await Task.Delay(Timeout.Infinite, ending.Token);
        }
    }
}
