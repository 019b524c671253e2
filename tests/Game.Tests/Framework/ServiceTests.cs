/*
 * Checks the services around the game: runtime values fetched from a web server, server addresses
 * read from services.json, the claim on a data folder, and the frames of the local game server.
 * For the runtime values, a test sets revision and document, calls Start to create the managers
 * and waits until they have finished. It then compares the values in use with the revision the
 * game says it has.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

public sealed class ServiceTests : GameTest
{
    private readonly LocalWebServer web = new();
    /// <summary>
    /// The web handlers read these fields at each request, so assigning them during a test
    /// publishes a new revision.
    /// </summary>
    private string revision = "7", document = """{"limit": 3}""";

    public ServiceTests()
    {
        HTTP.Request.Handler = web;
        ServiceAddresses.Current = new ServiceAddresses { RuntimeValues = LocalWebServer.Address + "values/" };
        // This answer holds the number that begins the name of the document to fetch. Documents
        // exist for 7 and 8 only.
        web.Add("values/liveRev.JSON", _ => Encoding.UTF8.GetBytes(revision));
        web.Add("values/7.runtimeConfig.JSON", _ => Encoding.UTF8.GetBytes(document));
        web.Add("values/8.runtimeConfig.JSON", _ => Encoding.UTF8.GetBytes(document));
    }

    [Fact]
    public void ServerValuesStayFixedForTheRunExceptSystemMessages()
    {
        Start();
        WaitFor(() => WQStartupManager.Finished);
        Assert.Equal(3, Limit(WQVRuntime.Values));
        Assert.Equal(3, ProtoExpression.FunctionTable["getVRuntimeInt"](["limit", 1]));

        (revision, document) = ("8", """{"limit": 4, "SystemMessageText": "Sale!"}""");
        OrderedMap? old = null;
        WQVRuntime.OnVRuntimeChanged += (_, before) => old = before;
        WQVRuntime.Instance!.CheckNow();
        WaitFor(() => WQVRuntime.Instance.LiveRev == 8);
        // Current follows the server to 4, while Values keeps the 3 that the run began with.
        Assert.Equal((4, 3), (Limit(WQVRuntime.Current), Limit(WQVRuntime.Values)));
        Assert.Equal("Sale!", WQVRuntime.Values["SystemMessageText"]);
        // The handler's second argument shows the state before the change, so it must lack the
        // text although Values has it by now.
        Assert.False(old!.ContainsKey("SystemMessageText"));
    }

    /// <summary>
    /// An object whose entries have the wrong types falls back without a warning. Text with the
    /// wrong outermost type, or that isn't complete JSON, is reported as well.
    /// </summary>
    [Theory]
    [InlineData("""{"webServer": 5, "gameServer": ["a"], "gameServerHosts": "b"}""", false)]
    [InlineData("""["https://example.com/"]""", true)]
    [InlineData("{", true)]
    public void InvalidServerListFallsBackToTheLocalServer(string text, bool isReported)
    {
        var file = Path.Combine(Paths.Data, "services.json");
        File.WriteAllText(file, text);
        var warnings = new List<string>();
        // The delegate is kept in a variable so that the same one can be removed again, as the log
        // outlives this test.
        Action<LogLevel, string> listen = (_, warning) => warnings.Add(warning);
        Log.AddSink(listen);
        var addresses = StandIns.ReadAddresses(file);
        Log.RemoveSink(listen);
        Assert.Equal(isReported, warnings.Exists(static warning => warning.StartsWith("services.json", StringComparison.Ordinal)));
        Assert.Equal((LocalWebServer.Address, 0), (addresses.WebServer, addresses.GameServerHosts.Count));
    }

    /// <summary>
    /// An http address on another computer is replaced by an empty one. With https, or on the
    /// loopback address, it is kept as written.
    /// </summary>
    [Theory]
    [InlineData("http://example.com", "")]
    [InlineData("https://example.com", "https://example.com")]
    [InlineData("http://127.0.0.1:9", "http://127.0.0.1:9")]
    public void UnencryptedServersAreAllowedOnlyOnThisComputer(string named, string used)
    {
        var file = Path.Combine(Paths.Data, "services.json");
        File.WriteAllText(file, $$"""{"webServer": "{{named}}"}""");
        Assert.Equal(used, StandIns.ReadAddresses(file).WebServer);
    }

    [Fact]
    public void ClaimReturnsNullForABusyFolderAndThrowsForAMissingOne()
    {
        // The first claim is held until the using statement ends, so the second finds the folder
        // taken and gets null. A missing folder throws instead, which lets callers tell the two
        // cases apart.
        using (Paths.Claim(Paths.Data))
            Assert.Null(Paths.Claim(Paths.Data));
        Assert.ThrowsAny<IOException>(static () => Paths.Claim(Path.Combine(Paths.Data, "missing")));
    }

    [Fact]
    public void BrokenServerValuesAreIgnoredAndTheLastGoodOnesKept()
    {
        // These are the values left by an earlier run. As the server's page isn't JSON, startup
        // must finish with them, leave the revision at -1 and not overwrite them.
        Prefs.SetString(WQVRuntime.kPrefsKey, """{"limit": 9}""");
        document = "<html>";
        Start();
        WaitFor(() => WQStartupManager.Finished);
        Assert.Equal((9, -1), (Limit(WQVRuntime.Values), WQVRuntime.Instance!.LiveRev));
        Assert.Contains("9", Prefs.GetString(WQVRuntime.kPrefsKey));
    }

    [Fact]
    public void ServerValueOfTheWrongTypeDoesNotAffectTheOthers()
    {
        // Stored entries of the wrong type must not stop the startup, after which the server's
        // limit of 3 replaces the stored 9.
        Prefs.SetString(WQVRuntime.kPrefsKey, """{"HTTPRequestMaxThreads": "abc", "SystemMessageEnabled": {}, "limit": 9}""");
        Start();
        WaitFor(() => WQStartupManager.Finished);
        Assert.Equal((7, 3), (WQVRuntime.Instance!.LiveRev, Limit(WQVRuntime.Values)));
        (revision, document) = ("8", """{"ForceUpgradeMinAppVersion": "soon", "SystemMessageText": "Sale!"}""");
        WQVRuntime.Instance.CheckNow();
        WaitFor(() => WQVRuntime.Instance.LiveRev == 8);
        Assert.Equal("Sale!", WQVRuntime.Values["SystemMessageText"]);
    }

    [Fact]
    public void OversizedServerAnswerIsDiscarded()
    {
        // The filler alone is 1,048,576 characters. The answer is dropped whole: the small limit
        // in front of it isn't used, and nothing is stored.
        document = $$"""{"limit": 4, "bulk": "{{new string('x', 1 << 20)}}"}""";
        Start();
        WaitFor(() => WQStartupManager.Finished);
        Assert.Equal((0, -1, false), (Limit(WQVRuntime.Values), WQVRuntime.Instance!.LiveRev, Prefs.HasKey(WQVRuntime.kPrefsKey)));
    }

    [Fact]
    public async Task LogicServerRoutesFramesToTheirMessageHandler()
    {
        using var server = new LocalGameServer();
        server.Add(3, 1111, payload => [3, payload[^1]]);
        using var client = new TcpClient();
        await client.ConnectAsync(IPEndPoint.Parse(server.Address));
        // A frame starts with its length as four big-endian bytes that don't count themselves,
        // here 26. In the body, byte 0 is 3 and bytes 5 to 8 hold 1111, the pair under which the
        // handler was added.
        var request = new byte[4 + 26];
        BinaryPrimitives.WriteInt32BigEndian(request, 26);
        request[4] = 3;
        BinaryPrimitives.WriteUInt32BigEndian(request.AsSpan(4 + 5), 1111);
        // The last byte of the frame is also the last of the payload, which the handler sends
        // back.
        request[^1] = 42;
        await client.GetStream().WriteAsync(request);
        var answer = new byte[6];
        await client.GetStream().ReadExactlyAsync(answer).AsTask().WaitAsync(TimeSpan.FromSeconds(10));
        // The answer has the same form: a length of 2, then the handler's two bytes.
        Assert.Equal([0, 0, 0, 2, 3, 42], answer);
    }

    private static int Limit(OrderedMap values) => QXUtil.GetOrDefault(values, "limit", 0);

    /// <summary>
    /// Called by each test rather than by the constructor, so that stored values and server answers
    /// can be set up first.
    /// </summary>
    private static void Start()
    {
        var managers = new SceneObject("Managers");
        managers.Add<WQNetStatus>();
        managers.Add<WQVRuntime>();
        managers.Add<RuntimeManager>();
    }
}
