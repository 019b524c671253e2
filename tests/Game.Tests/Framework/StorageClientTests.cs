/*
 * Runs a MobileStorageManager against a local web server and checks both the requests it sends and
 * the codes its callbacks get. The constructor makes the server the HTTP handler and adds one
 * route, which verifies the checksum and token, notes the request in `asked` and replies with what
 * `answer` returns at that moment. A test can therefore replace `answer` before it sends. Succeed
 * and Fail write outcomes to `heard`, and Ask waits for an outcome before the next request goes
 * out, which keeps `asked` in order.
 */
using System.Text;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

/// <summary>The requests to the storage service, and what the game makes of its answers.</summary>
public sealed class StorageClientTests : GameTest
{
    private const string Secret = "0123456789abc", Player = "42";

    private readonly LocalWebServer web = new();
    private readonly MobileStorageManager storage = new SceneObject("Storage").Add<MobileStorageManager>();
    private readonly List<string> asked = [], heard = [];
    /// <summary>
    /// Kept as a delegate because the route is added only once: it calls this field anew for every
    /// request, so a test changes the reply by assigning another function.
    /// </summary>
    private Func<string> answer = static () => """{"status_code":"1.0","data":{"save":{"42":{"status_code":"1.0","data":{"cas":7,"blob":"old"}}}}}""";

    public StorageClientTests()
    {
        HTTP.Request.Handler = web;
        web.Add("store/", request =>
        {
            var body = request.Content!.ReadAsStringAsync().Result;
            // The checksum covers the secret followed by the body exactly as sent. A GET is no
            // exception, as its body is the text "null".
            Assert.Equal(MobileStorageManager.Md5Sum(Secret + body), request.Headers.GetValues("x-authorization-storage-checksum").Single());
            Assert.Equal("Token tok", request.Headers.Authorization!.ToString());
            lock (asked)
                asked.Add($"{request.Method} {request.RequestUri!.PathAndQuery} {body}");
            return Encoding.UTF8.GetBytes(answer());
        });
        // Without Initialize the failure comes at once, before GetBlob returns, so no waiting is
        // needed. The list is then emptied because tests read `heard` from its start.
        storage.GetBlob("save", Player, Succeed, Fail);
        Assert.Equal(["notInitialized"], heard);
        heard.Clear();
        storage.Initialize("app", "tok", LocalWebServer.Address + "store", Secret);
        // A secret that is too short must leave the earlier setup in place: the route keeps
        // checking against Secret, so later requests would fail if this call took effect.
        storage.Initialize("app", "tok", LocalWebServer.Address + "store", "too short");
    }

    [Fact]
    public void EachStorageRequestHasTheExpectedMethodPathAndBody()
    {
        // The order matters here. The first save knows no version and sends cas 0; the replies
        // carry cas 7, which the later save and the append send back.
        Ask(() => storage.SaveBlob("save", "new", Player, Succeed, Fail));
        Ask(() => storage.GetBlob("save", Player, Succeed, Fail));
        Ask(() => storage.SaveBlob("save", "new", Player, Succeed, Fail));
        Ask(() => storage.CreateBlob("save", "new", Player, Succeed, Fail));
        // The slash in the player id has to be escaped as %2F, or the id would split into two path
        // segments.
        Ask(() => storage.DeleteBlob("save", "../1", Succeed, Fail));
        Ask(() => storage.GetMultipleIdBlobs("save", ["42", "7"], Succeed, Fail));
        Ask(() => storage.GetAppendBlob("save", Player, true, Succeed, Fail));
        Ask(() => storage.SaveAppendBlob("save", "a", Player, Succeed, Fail));
        Assert.Equal(
            [
                """PUT /store/app/blob/save//user/42 {"payload":{"cas":"0","value":"new"}}""",
                "GET /store/app/blob/save//user/42 null",
                """PUT /store/app/blob/save//user/42 {"payload":{"cas":"7","value":"new"}}""",
                """POST /store/app/blob/save//user/42 {"payload":{"value":"new"}}""",
                """DELETE /store/app/blob/save//user/..%2F1 {"payload":{}}""",
                """POST /store/app/blob/save//users/get {"payload":{"ids":["42","7"]}}""",
                "GET /store/app/appendBlob/save//user/42?delete-on-get=true null",
                """PUT /store/app/appendBlob/save//user/42 {"payload":{"value":"a","cas":"7"}}""",
            ],
            asked);
        Assert.All(heard, static result => Assert.Equal("ok", result));
    }

    /// <summary>
    /// A status of 1.0 without data still counts as a failure and is told as "1.0 success", while a
    /// numeric status code ends as an exception.
    /// </summary>
    [Theory]
    [InlineData("<html>", "json.error")]
    [InlineData("{}", "nullResponse")]
    [InlineData("""{"status_code":1}""", "exception")]
    [InlineData("""{"status_code":"1.0"}""", "1.0 success")]
    [InlineData("""{"status_code":"2.3"}""", "2.3 fail:auth:token expire")]
    [InlineData("""{"status_code":"1.0","data":{"other":{}}}""", "exception")]
    public void InvalidOrFailedStorageAnswersAreReportedAsErrors(string text, string expected)
    {
        answer = () => text;
        Ask(() => storage.GetBlob("save", Player, Succeed, Fail));
        Assert.StartsWith(expected, heard[0]);
    }

    [Fact]
    public void ARefusedSaveFetchesTheLatestVersionNumber()
    {
        // The route notes a request before it asks for the answer, so the count is 1 during the
        // save itself. That save is refused, and whatever follows gets version 9.
        answer = () => asked.Count == 1
            ? """{"status_code":"3.0"}"""
            : """{"status_code":"1.0","data":{"save":{"42":{"status_code":"1.0","data":{"cas":"9"}}}}}""";
        Ask(() => storage.SaveBlob("save", "new", Player, Succeed, Fail));
        Assert.Equal(["3.0 fail:access:general"], heard);
        // The follow-up fetch reports nothing to the callbacks, so its end shows only in the
        // stored version.
        WaitFor(() => storage.GetCAS(Player, "save") == "9");
    }

    [Fact]
    public void AStorageTimeoutIsReportedOnceAndALateAnswerStillUpdatesTheVersion()
    {
        using var gate = new ManualResetEventSlim();
        // The old function is copied first, since calling `answer` from inside its own replacement
        // would recurse without end.
        var late = answer;
        answer = () =>
        {
            gate.Wait();
            return late();
        };
        storage.GetBlob("save", Player, Succeed, Fail);
        Frames(16, 1f);
        Assert.Equal(["10.1 fail:timeout:maxed number"], heard);
        gate.Set();
        WaitFor(() => storage.GetCAS(Player, "save") == "7");
        // The late answer may update the version, but must not call Succeed after Fail has already
        // been called.
        Assert.Single(heard);
    }

    private void Succeed(List<string> qids, OrderedMap data) => heard.Add("ok");

    private void Fail(string code, string? description) => heard.Add(description is null || code == "notInitialized" ? code : $"{code} {description}");

    /// <summary>
    /// Compares with the earlier count, not with zero, because `heard` keeps growing when a test
    /// sends several requests.
    /// </summary>
    private void Ask(Action request)
    {
        var before = heard.Count;
        request();
        WaitFor(() => heard.Count > before);
    }
}
