/*
 * Runs the client's session against a LocalGameLogic, a gate and a game server on this computer,
 * and checks what happens when either falls silent, goes away or sends broken frames. The
 * constructor points ServiceAddresses at the gate. A test then calls Begin to start the session
 * and drives the game with WaitFor or Frames until SocketManager.socketState or a counter shows
 * the outcome. WaitFor lets real time pass between frames, whereas Frames alone moves only the
 * game's time. The tests at the end need no connection and compare the bytes of requests and of
 * DataStream.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using QXGame;
using QXNet;
using Shopvane.LocalServices;

namespace Shopvane.NetTests;

/// <summary>The game's own session code, over a real socket on this computer.</summary>
public sealed class GameServerTests : GameTest
{
    /// <summary>
    /// Not readonly, because the reconnect test disposes it and puts a second one in its place;
    /// Dispose ends whichever is there last.
    /// </summary>
    private LocalGameLogic logic = new();

    public GameServerTests()
    {
        // The address has to be in place before Begin, since the session dials whatever GameServer
        // names. Tests that need other hosts change this record with a "with" expression, which
        // keeps the remaining values.
        ServiceAddresses.Current = new ServiceAddresses { GameServer = logic.Gate.Address, IsNetworkOpen = static () => true };
        GameCenter.Sdk = new LocalPublisher();
        new SceneObject("SDKLinkUI").Add<GameCenter>();
        var languages = new SceneObject("Languages");
        languages.Add<LanguageMgr>();
        languages.Add<LanguageConfManager>();
    }

    public override void Dispose()
    {
        logic.Dispose();
        base.Dispose();
    }

    [Fact]
    public void TheSessionSendsHeartbeatsAndReconnectsAfterTheServerReturns()
    {
        var beats = 0;
        logic.Add(NetProtocols.C_HEART_BEAT, _ =>
        {
            Interlocked.Increment(ref beats);
            return [];
        });
        Begin();
        WaitFor(SocketManager.IsOnline, "the session never came up");
        Assert.True(SocketManager.Game_Enter_Server_Response);
        // 1300 frames of 0.1 seconds are 130 seconds of game time, in which two heartbeats are
        // expected. They pass without real waiting, so the WaitFor below gives the socket time to
        // deliver them.
        Frames(1300, 0.1f);
        WaitFor(() => beats == 2, "there was no heartbeat");

        // ServiceAddresses still names this port, so the second server must listen on the same one
        // for the session to find it again.
        var port = logic.Gate.Port;
        logic.Dispose();
        WaitFor(() => !SocketManager.IsOnline(), "the end of the server went unnoticed");
        string? answer = null;
        // TrySend is also what sets off a new attempt while offline. With nobody listening, the
        // callback must still be called and the state must return to SOCKET_OFFLINE.
        SocketManager.Instance!.TrySend(text => answer = text);
        WaitFor(() => answer is not null && SocketManager.socketState == SocketManager.SOCKET_OFFLINE, "nobody heard that the server is gone");

        logic = new LocalGameLogic(port);
        answer = null;
        SocketManager.Instance.TrySend(text => answer = text);
        WaitFor(() => answer == "", "the session did not come back");
        Assert.Empty(Errors);
    }

    /// <summary>Whatever arrives after the login, the next message is heard, or the session ends and is set up again.</summary>
    [Theory]
    [InlineData("whole")]
    [InlineData("byte by byte")]
    [InlineData("twice at once")]
    [InlineData("an unknown message before")]
    [InlineData("a cut payload before")]
    [InlineData("a length of zero")]
    [InlineData("an endless length")]
    public void TheSessionRecoversFromMalformedServerMessages(string fault)
    {
        Begin();
        WaitFor(SocketManager.IsOnline, "the session never came up");
        // Replaces each outgoing frame by a list of byte arrays. A frame starts with a four-byte
        // length, highest byte first: 0, 0, 0, 1, 9 is a complete frame whose payload is the
        // single byte 9. The cut payload announces 30 bytes and brings the first 30 of the real
        // payload, so the framing stays intact while the content ends early.
        logic.Server.Sending = frame => fault switch
        {
            "byte by byte" => frame.Select(b => new[] { b }),
            "twice at once" => [[.. frame, .. frame]],
            "an unknown message before" => [[0, 0, 0, 1, 9, .. frame]],
            "a cut payload before" => [[0, 0, 0, 30, .. frame.AsSpan(4, 30), .. frame]],
            "a length of zero" => [[0, 0, 0, 0, .. frame]],
            "an endless length" => [[127, 255, 255, 255, .. frame]],
            _ => [frame],
        };
        var heard = 0;
        // Subscribed only when the session is up, because the server's time is also reported while
        // a session starts, as the test of the failing listener relies on.
        WQGameNotifications.GetServerTime += _ => heard++;
        logic.Server.Push(LocalGameLogic.Lite(0, static part =>
        {
            part.WriteUInt16(NetProtocols.UI_TYPE_SYS_TIME);
            part.WriteInt64(1_780_000_000_000);
        }));
        // Both faults with "length" in their name leave the reader unable to tell where the next
        // frame starts, so the session has to end. In the others the frame borders survive and the
        // message must still be heard: twice for "twice at once", once otherwise.
        var isFatal = fault.Contains("length");
        WaitFor(() => isFatal ? !SocketManager.IsOnline() : heard == (fault.Contains("twice") ? 2 : 1), "the message went under");
        if (!isFatal)
            return;
        // The new session needs unspoiled frames for its own login, so the fault is lifted before
        // TrySend reconnects.
        logic.Server.Sending = static frame => [frame];
        string? answer = null;
        SocketManager.Instance!.TrySend(text => answer = text);
        WaitFor(() => answer == "", "the session did not come back");
    }

    [Fact]
    public void AFailingListenerDoesNotPreventTheSessionFromStarting()
    {
        // Attached before Begin, so that it throws while the session is starting. The exception
        // must end up in Errors exactly once and must not keep the state from becoming online.
        WQGameNotifications.GetServerTime += static _ => throw new InvalidOperationException("a feature fails");
        Begin();
        WaitFor(SocketManager.IsOnline, "the session never came up");
        Assert.Contains("a feature fails", Assert.Single(Errors));
    }

    [Fact]
    public void ConnectingToASilentGateTimesOut()
    {
        // An empty list sends nothing: the gate accepts the connection but its answer stays out.
        // 250 frames of 0.1 seconds then give the session 25 seconds of game time to give up.
        logic.Gate.Sending = static _ => [];
        Begin();
        WaitFor(() => SocketManager.socketState == SocketManager.SOCKET_CONNECTING, "nothing began");
        Frames(250, 0.1f);
        Assert.Equal(SocketManager.SOCKET_OFFLINE, SocketManager.socketState);
    }

    /// <summary>The host that the gate names gets the player's token, so only known hosts are allowed.</summary>
    [Theory]
    [InlineData("127.0.0.1", SocketManager.SOCKET_ONLINE)]
    [InlineData("game.shopvane.invalid", SocketManager.SOCKET_OFFLINE)]
    public void TheGateMayRedirectPlayersOnlyToKnownHosts(string host, int state)
    {
        // The gate sends players on to the server on this computer. The first case lists that host
        // and gets through; the second lists only another one, so the redirect must be refused.
        ServiceAddresses.Current = ServiceAddresses.Current with { GameServerHosts = [host] };
        Begin();
        WaitFor(() => SocketManager.socketState == SocketManager.SOCKET_CONNECTING, "nothing began");
        // The state is also different from SOCKET_CONNECTING before the attempt begins. Without
        // the wait above, this one could end at once and the assertion would look at a session
        // that hasn't tried yet.
        WaitFor(() => SocketManager.socketState != SocketManager.SOCKET_CONNECTING, "nothing ended");
        Assert.Equal(state, SocketManager.socketState);
    }

    [Fact]
    public void AnOldConnectionAttemptsTimeoutDoesNotEndANewOne()
    {
        // The gate works and the game server is silent, so the first attempt gets past the
        // redirect and then hangs.
        logic.Server.Sending = static _ => [];
        Begin();
        WaitFor(
            () => NetworkManager.Self is { AwaitsRedirect: false } && SocketManager.socketState == SocketManager.SOCKET_CONNECTING,
            "the gate sent nobody on");
        // The first attempt is 5 seconds old when the second starts, and the second then runs for
        // 9. A timeout left over from the first that struck 5 to 14 seconds after this point would
        // turn the state to SOCKET_OFFLINE, although the second attempt is still within its own
        // time.
        Frames(50, 0.1f);
        logic.Gate.Sending = static _ => [];
        SocketManager.Instance!.Disconnect();
        SocketManager.Instance.Connect();
        Frames(90, 0.1f);
        Assert.Equal(SocketManager.SOCKET_CONNECTING, SocketManager.socketState);
    }

    /// <summary>A server whose queue of connections is full doesn't answer at all.</summary>
    [Fact]
    public void AnUnansweredConnectionTimesOutWithoutFreezingTheGame()
    {
        using var full = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        full.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        // Nothing ever accepts from this socket. The first client takes up the smallest possible
        // queue, so the game's own attempt gets neither an answer nor a refusal.
        full.Listen(0);
        using var first = new TcpClient("127.0.0.1", ((IPEndPoint)full.LocalEndPoint!).Port);
        ServiceAddresses.Current = ServiceAddresses.Current with { GameServer = full.LocalEndPoint.ToString()! };
        Begin();
        WaitFor(() => SocketManager.socketState == SocketManager.SOCKET_CONNECTING, "nothing began");
        // Real time is measured here, as the game's time hardly moves: with at least 5 ms of sleep
        // per frame, 10 seconds hold at most 2000 frames of 0.001 seconds, or 2 seconds of game
        // time. An end after 4 to 9 seconds therefore can't come from the game's clock. The
        // longest frame shows whether connecting blocked the loop.
        var (since, longest) = (Stopwatch.StartNew(), TimeSpan.Zero);
        while (SocketManager.socketState == SocketManager.SOCKET_CONNECTING && since.Elapsed < TimeSpan.FromSeconds(10))
        {
            var frame = Stopwatch.StartNew();
            Frames(1, 0.001f);
            longest = frame.Elapsed > longest ? frame.Elapsed : longest;
            Thread.Sleep(5);
        }
        Assert.InRange(since.Elapsed.TotalSeconds, 4.0, 9.0);
        Assert.InRange(longest.TotalSeconds, 0.0, 1.0);
    }

    [Fact]
    public void ASlowServerReceivesLargeMessagesButTooLongABacklogDisconnects()
    {
        using var slow = new TcpListener(IPAddress.Loopback, 0);
        slow.Start();
        var socket = new NetSocket("127.0.0.1", ((IPEndPoint)slow.LocalEndpoint).Port);
        // Assert.Null serves as the callback: it receives the error, which must be null for a
        // connection that succeeds.
        socket.Connect(5f, Assert.Null);
        WaitFor(() => socket.Connected, "there is no connection");
        using var server = slow.AcceptTcpClient();
        // 12 << 20 is 12,582,912 bytes, so that one Send leaves a remainder for Flush to pass on
        // bit by bit.
        var message = new byte[12 << 20];
        Random.Shared.NextBytes(message);
        Assert.True(socket.Send(message));

        var received = new byte[message.Length];
        // Both ends share this thread, so the loop must alternate. Reading only if Available is
        // above zero keeps Read from blocking, which would stop the Flush that supplies the next
        // bytes.
        for (var count = 0; count < received.Length;)
        {
            socket.Flush();
            if (server.Available > 0)
                count += server.GetStream().Read(received, count, received.Length - count);
        }
        Assert.Equal(message, received);

        var sent = 0;
        // Now nobody reads, and the backlog grows by 12 MB with each Send. At least one message
        // must be accepted, and the refusal must come well before 1000; that bound also ends the
        // loop if no refusal comes. The refusing Send closes the connection.
        while (socket.Send(message) && sent < 1000)
            sent++;
        Assert.InRange(sent, 1, 999);
        Assert.False(socket.Connected);
    }

    [Fact]
    public void LoadingPlayerInformationSendsTheMarketsPraiseToTheServer()
    {
        var praise = -1;
        logic.Add(NetProtocols.C_UI_ADD_MARKET, values =>
        {
            praise = values.ReadInt32();
            return null;
        });
        Begin();
        WaitFor(SocketManager.IsOnline, "the session never came up");
        SuperMarketMgr.Instance.mPrise = 12;
        // A different message is sent than the one the handler above waits for: loading the
        // player's information has to bring C_UI_ADD_MARKET with it, whose first number is mPrise.
        FmRequest.Send(NetProtocols.C_UI_LOAD_PLAYER_INFORMATION);
        WaitFor(() => praise == 12, "the market was not told");
    }

    [Fact]
    public void ClosingTheGameTellsTheServerThatThePlayerLeft()
    {
        using var farewell = new ManualResetEventSlim();
        logic.Add(NetProtocols.C_EXIT_SERVER, _ =>
        {
            farewell.Set();
            return null;
        });
        Begin();
        new SceneObject("Managers").Add<SocialNet>();
        WaitFor(SocketManager.IsOnline, "the session never came up");
        App.Shutdown();
        // No frames run after the shutdown, so WaitFor is of no use here. The event is awaited in
        // real time until the server has read the message.
        Assert.True(farewell.Wait(TimeSpan.FromSeconds(10)));
    }

    /// <summary>
    /// In the second case the colon separates parameters as "&amp;" does, and "c" without "=" gets
    /// an empty value. In the third, only the first "=" splits, so "a" keeps "b=c"; the nameless
    /// "=d" and the empty part are dropped.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("?a=1&b=x%20y:c", "a=1 b=x y c=")]
    [InlineData("?a=b=c&=d&&e=", "a=b=c d= e=")]
    public void QueryParametersAreDecodedByName(string query, string expected)
    {
        var values = new Uri("https://shopvane.invalid/" + query).DecodeQueryParameters();
        Assert.Equal(expected, string.Join(' ', values.Select(pair => $"{pair.Key}={pair.Value}")));
    }

    [Fact]
    public void RequestsAreSerializedAccordingToTheirFormatString()
    {
        // The head is checked first, split into one byte and two four-byte numbers. In an
        // FmRequest the id starts at byte 25, in a LiteRequest at byte 41, which is why the checks
        // below cut there.
        Assert.Equal("03 00009200 00000457", Written(new FmRequest(1), 0, 9).Insert(2, " ").Insert(11, " "));
        Assert.Equal("000A072C0000000C0002C3A9", Written(new FmRequest(657196, "iw", 12, "é"), 25));
        // "b" takes 200 as well as -1, written as C8 and FF, but 300 overflows. "a" puts a
        // four-byte length before its bytes. "iii" with only two values writes no argument at all,
        // leaving the id alone.
        Assert.Equal("00000007C8FF000000020102", Written(new FmRequest(7, "bba", 200, -1, new byte[] { 1, 2 }), 25));
        Assert.Equal("00000007", Written(new FmRequest(7, "iii", 1, 2), 25));
        var longer = new FmRequest(7, "b", 1);
        longer.Append('h', 2);
        Assert.Equal("00000007010002", Written(longer, 25));
        Assert.Throws<OverflowException>(() => Written(new FmRequest(7, "b", 300), 25));
        Assert.Equal("010000301300000000", Written(new LiteRequest(7, "i", 5), 0, 9));
        Assert.Equal("0000000700000005", Written(new LiteRequest(7, "i", 5), 41));
        Assert.Equal("000000000000000500026162", Written(new FmLoginRequest(5, "ab"), 25));
    }

    [Fact]
    public void TextsAndNumbersAreWrittenAndReadInTheChosenByteOrder()
    {
        var stream = new DataStream();
        stream.WriteString8(new string('é', 200));
        stream.WriteInt16(-2);
        stream.Position = 0;
        // The length is one byte, so at most 255 bytes fit. Each "é" takes two: 127 of them make
        // 254 bytes, and the text is cut there instead of in the middle of a character.
        Assert.Equal(new string('é', 127), stream.ReadString8());
        Assert.Equal(0xFFFE, stream.ReadUInt16());
        Assert.Throws<EndOfStreamException>(() => stream.ReadByte());
        // The text announces 10 bytes but only three follow. It is read as far as it goes, whereas
        // reading a single byte past the end throws.
        Assert.Equal("abc", new DataStream([0, 10, 97, 98, 99]).ReadString16());

        var other = new DataStream { IsBigEndian = false };
        other.WriteUInt32(0x01020304);
        other.WriteString16ASCIIEncoding("é");
        other.WriteSByte(-1);
        other.WriteFloat(1.5f);
        // Lowest byte first also holds for the text's length, 0100. The letter outside ASCII
        // becomes "?", 3F. Four bytes of number and three of text put the signed byte at position
        // 7.
        Assert.Equal("04030201" + "01003F" + "FF" + "0000C03F", Convert.ToHexString(other.Written));
        other.Position = 7;
        Assert.Equal((-1, 1.5f), (other.ReadSByte(), other.ReadFloat()));
    }

    /// <summary>
    /// Returns the bytes from the given offset as hex digits; a negative count means up to the end.
    /// </summary>
    private static string Written(IRequest message, int from, int count = -1)
    {
        var stream = new DataStream();
        message.Serialize(stream);
        return Convert.ToHexString(count < 0 ? stream.Written[from..] : stream.Written.Slice(from, count));
    }

    private static void Begin()
    {
        var network = new SceneObject("Network");
        network.Add<ServerManager>();
        network.Add<SocketManager>();
    }

    /// <summary>Waits in real time for each frame, as the server does: the session would give up if the game's time ran much faster.</summary>
    private void WaitFor(Func<bool> condition, string complaint)
    {
        // At least 30 seconds of real time go by before it gives up. The condition is evaluated
        // again in the assertion, so it has to stay true once it is, and must not change anything
        // itself.
        for (var i = 0; i < 3000 && !condition(); i++)
        {
            Frames();
            Thread.Sleep(10);
        }
        Assert.True(condition(), complaint);
    }
}
