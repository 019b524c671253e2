/*
 * Sends calls from DaduClientV2 to a LocalServiceCalls behind a LocalWebServer, which is installed
 * as the game's HTTP handler. The constructor registers the service's methods and signs in with a
 * valid token. Hear turns each answer into text in heard, and WaitFor waits until the expected
 * number has come. The counters requests and obeyed show what reached the service, independently
 * of what the caller was told.
 */
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

/// <summary>Calls go through the game's real client to the service on this computer, and each gets exactly one answer.</summary>
public sealed class ServiceCallTests : GameTest
{
    private readonly List<string> heard = [];
    private readonly LocalServiceCalls service = new(static (account, token) => (account, token) == (7, "secret"));
    private readonly LocalWebServer web = new();
    /// <summary>
    /// One counts web requests, the other how often the method "mine" was carried out. They differ
    /// when several calls share a request or when one request is delivered twice.
    /// </summary>
    private int requests, obeyed;

    public ServiceCallTests()
    {
        web.AddLater("calls", request =>
        {
            // The game of an earlier test may still be sending its last call.
            if (request.Content?.ReadAsStringAsync().Result.Contains("installTracker", StringComparison.Ordinal) != true)
                Interlocked.Increment(ref requests);
            return service.Answer(request);
        });
        HTTP.Request.Handler = web;
        ServiceAddresses.Current = new ServiceAddresses { ServiceCalls = LocalWebServer.Address + "calls" };
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = true };
        service.AddPublic("echo", static arguments => arguments.GetValueOrDefault("text"));
        // The answer holds the account and the running count, so a test can tell which execution
        // it belongs to.
        service.Add("mine", (_, account) => $"{account} {++obeyed}");
        service.Add("no", static (_, _) => throw new ServiceRefusal("Not today", "closed"));
        SignIn("secret");
    }

    private static DaduClientV2 Client => DaduClientV2.Singleton;

    [Fact]
    public void CallsAreSentTogetherAndEachGetsItsOwnAnswer()
    {
        // These characters would come back changed if the text were encoded or decoded wrongly on
        // its way.
        Call("echo", new OrderedMap { ["text"] = "Grüße & 100 %+" });
        // This callback throws, which must not keep the answers from the calls behind it.
        Client.Call("mine", null, static _ => throw new InvalidOperationException("a caller's fault"));
        Call("no");
        Call("missing");
        // The immediate call takes the four waiting ones along, so five calls make one request.
        // Only four answers are heard, as the throwing callback records nothing, and the last is
        // "7 2" because "mine" ran twice.
        Client.CallImmediate("mine", null, Hear);
        WaitFor(4);
        Assert.Equal(["Grüße & 100 %+", "closed: Not today", "method: Nobody knows missing", "7 2"], heard);
        Assert.Equal(1, requests);
    }

    /// <summary>
    /// The last number is how often the service acted. After a wrong or late answer it has done so
    /// once although the caller hears an error, and after a doubled request it has done so twice
    /// although the caller hears one answer.
    /// </summary>
    [Theory]
    [InlineData(AnswerKind.Right, "7 1", 1)]
    [InlineData(AnswerKind.Twice, "7 2", 2)]
    [InlineData(AnswerKind.Wrong, "0: corrupt response", 1)]
    [InlineData(AnswerKind.Late, "0: timeout exceeded", 1)]
    [InlineData(AnswerKind.Never, "0: timeout exceeded", 0)]
    public void ACallerGetsExactlyOneAnswerHoweverTheServiceBehaves(AnswerKind kind, string expected, int times)
    {
        web.Answers["calls"] = kind;
        // All other answers may take longer on a busy computer.
        if (kind is AnswerKind.Late or AnswerKind.Never)
            DaduRequestV2.Patience.Value = 1f;
        Client.CallImmediate("mine", null, Hear);
        WaitFor(1);
        // The extra frames give a surplus answer time to show up before the list is compared.
        Frames(20);
        Assert.Equal([expected], heard);
        Assert.Equal(times, obeyed);
    }

    [Fact]
    public void CallsWithoutAValidSessionAreToldToSignIn()
    {
        // The first call is made with a token that the service doesn't accept, the second without
        // a session. Both must end in the same answer.
        SignIn("guessed");
        Client.CallImmediate("mine", null, Hear);
        Client.CurrentSessionObject = null;
        WaitFor(1);
        Client.CallImmediate("mine", null, Hear);
        WaitFor(2);
        Assert.All(heard, static answer => Assert.Equal("session: Please sign in first", answer));
    }

    [Fact]
    public void WithoutANetworkACallFailsAtOnce()
    {
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = false };
        Client.CallImmediate("mine", null, Hear);
        // No frame has run since the call, so the callback must have been invoked within
        // CallImmediate itself.
        Assert.Equal(["Internet connection error: No internet connection found."], heard);
    }

    private static void SignIn(string token) =>
        Client.CurrentSessionObject = new QXUsersession(VDKSNID.Anonymous, "app") { Qid = 7, SessionToken = token };

    private void Call(string method, OrderedMap? arguments = null) => Client.Call(method, arguments, Hear);

    private void Hear(DaduResponse response) => heard.Add(response.Error ? response.ToString() : $"{response.Data}");

    private void WaitFor(int answers)
    {
        WaitFor(() => heard.Count >= answers);
        // The wait ends at this number or above, so the exact comparison catches an answer too
        // many.
        Assert.Equal(answers, heard.Count);
    }
}
