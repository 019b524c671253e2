/*
 * Sends family requests through the session to a game server running in the test process and
 * checks when the waiting notice appears, when it goes and which callback is told. The constructor
 * sets the addresses and the publisher, then adds the components that build the session. Callbacks
 * only record into answers and failures, which the tests compare with what the scene shows. Ask
 * starts a request from a disconnected session, and Until advances game and real time together
 * until a condition holds. Some tests drive FamilyNetTip directly and need no answer from the
 * server.
 */
using QXFamily;
using QXGame;
using QXNet;
using Shopvane.LocalServices;

namespace Shopvane.NetTests;

/// <summary>Requests that show a notice while the player waits, with a real server behind them.</summary>
public sealed class WaitNoticeTests : IDisposable
{
    private const string Notice = "jz_NetTip(Clone)";

    private readonly StartedInterface started = new();
    private readonly LocalGameLogic logic = new();
    private readonly List<int> answers = [];
    /// <summary>
    /// Read through a lambda whenever the network is queried, so a test can cut or restore the
    /// network midway just by assigning this field.
    /// </summary>
    private bool isOpen = true;
    private int failures;

    public WaitNoticeTests()
    {
        // The addresses and the publisher come before the components, so that anything that runs
        // while a component is added already finds them.
        ServiceAddresses.Current = new ServiceAddresses { GameServer = logic.Gate.Address, IsNetworkOpen = () => isOpen };
        GameCenter.Sdk = new LocalPublisher();
        new SceneObject("SDKLinkUI").Add<GameCenter>();
        var languages = new SceneObject("Languages");
        languages.Add<LanguageMgr>();
        languages.Add<LanguageConfManager>();
        var network = new SceneObject("Network");
        network.Add<ServerManager>();
        network.Add<SocketManager>();
    }

    public void Dispose()
    {
        // The interface ends before the server, so no further frame runs against a server that has
        // gone.
        started.Dispose();
        logic.Dispose();
    }

    [Fact]
    public void TheWaitNoticeStaysUntilTheExpectedAnswerArrives()
    {
        // The reply has two parts, and only the second carries the awaited type. Exactly one
        // recorded answer therefore also shows that the time part was not taken for it.
        logic.Add(NetProtocols.C_UI_ALLY_LIST_VIEW, static _ => [Time, NoFamilies]);
        Ask(NetProtocols.UI_TYPE_VIEW_ALLY_LIST);
        // The notice must be seen first; otherwise the next wait would also pass if it had never
        // opened.
        Until(() => started.Play.Find(Notice) != null);
        Until(() => answers.Count > 0 && started.Play.Find(Notice) == null);
        Assert.Equal((NetProtocols.UI_TYPE_VIEW_ALLY_LIST, 0), (Assert.Single(answers), failures));
        Assert.True(SocketManager.IsOnline());
    }

    [Fact]
    public void AMissingAnswerIsReportedAndClosesTheWaitNotice()
    {
        logic.Add(NetProtocols.C_UI_ALLY_LIST_VIEW, static _ => null);
        Ask(-1);
        Until(() => SocketManager.IsOnline() && started.Play.Find(Notice) != null);
        // Nothing may fail within 9 seconds of game time, but by 13 seconds the request must have
        // failed, and the session must be offline as well.
        started.Play.Run(9f);
        Assert.Equal(0, failures);
        started.Play.Run(4f);
        Assert.Equal((1, 0, false), (failures, answers.Count, SocketManager.IsOnline()));
        started.Play.WaitFor(() => started.Play.Find(Notice) == null, "the notice stayed");
    }

    [Fact]
    public void AWaitNoticeOpenedTwiceStillDisappears()
    {
        FamilyNetTip.Open();
        FamilyNetTip.Open();
        // Two openings and one closing leave a notice that nobody closes. It is still there after
        // 9 seconds and has to go by itself within the next 3.
        FamilyNetTip.Close();
        started.Play.Run(9f);
        Assert.NotNull(started.Play.Find(Notice));
        started.Play.WaitFor(() => started.Play.Find(Notice) == null, "the first notice stayed", 3f);
    }

    [Fact]
    public void WithoutANetworkARequestFailsAtOnceWithoutAWaitNotice()
    {
        // Being online first makes the closed network the only reason for the request to fail.
        Until(SocketManager.IsOnline);
        isOpen = false;
        FmRequest.SendWithReconnect(NetProtocols.C_UI_ALLY_LIST_VIEW, -1, answers.Add, () => failures++);
        // No frame runs between the request and this check, so the failure has to be reported
        // inside the call itself.
        Assert.Equal((1, true), (failures, FamilyNetTip.instance == null));
    }

    /// <summary>Some operations only count as answered if they succeeded. After some answers, no timeout is needed any more.</summary>
    [Theory]
    [InlineData(NetProtocols.C_UI_CREATE_ALLY, 0, true, false)]
    [InlineData(NetProtocols.C_UI_CREATE_ALLY | 0x01000000, 0, true, false)]
    [InlineData(NetProtocols.C_UI_CREATE_ALLY, 1, false, true)]
    [InlineData(NetProtocols.C_UI_ALLY_BOX_CONTRI, 0, true, true)]
    [InlineData(NetProtocols.C_UI_ALLY_RED_DRAW, 1, true, true)]
    [InlineData(NetProtocols.C_UI_FRIEND_ADD, 0, true, false)]
    [InlineData(NetProtocols.C_UI_FRIEND_ADD, 1, false, true)]
    [InlineData(NetProtocols.C_UI_FRIEND_INVITE, 0, false, true)]
    public void SomeOperationsCountAsAnsweredOnlyIfTheySucceeded(uint code, byte result, bool isHeard, bool staysPatient)
    {
        FamilyNetTip.Open();
        (FamilyNetTip.instance!.finishCallback, FamilyNetTip.instance.timeoutCallback) = (answers.Add, () => failures++);
        var payload = LocalGameLogic.Lite(code);
        // Byte 41 of the reply is overwritten with the result under test, before the reply takes
        // the normal path through ProtoManager.
        payload[41] = result;
        ProtoManager.TryDeserialize(payload);
        Assert.Equal((isHeard, staysPatient), (answers.Count == 1, FamilyNetTip.instance.timeoutCallback is not null));
        // The mask clears bits 24 to 27, so the 0x01000000 added in the second row must not reach
        // the callback. Rows without an answer pass here because the list is empty.
        Assert.All(answers, answer => Assert.Equal(code & 0xF0FFFFFF, (uint)answer));
    }

    [Fact]
    public void ALocalAnswerArrivesAfterAShortDelay()
    {
        var isAnswered = false;
        FamilyNetTip.Open(autoDestroy: true, () => isAnswered = true);
        started.Play.Run(0.05f);
        Assert.False(isAnswered);
        started.Play.WaitFor(() => isAnswered, "nobody was told", 2f);
        Assert.Null(started.Play.Find(Notice));
    }

    /// <summary>The session reconnects by itself every minute, which must not open a dialog each time.</summary>
    [Fact]
    public void TheDialogAboutAMissingNetworkAppearsOnlyOnce()
    {
        const string question = "GenericDialog(Clone)";
        Until(SocketManager.IsOnline);
        isOpen = false;
        // Pausing and resuming while the network is closed brings up the question, which the tap
        // then dismisses.
        App.Pause(true);
        App.Pause(false);
        started.Play.Tap(question + "/First");
        started.Play.WaitFor(() => started.Play.Find(question) == null, "the question stayed");
        // 310 seconds cover five of the one-minute attempts, none of which may leave the question
        // open again.
        started.Play.Run(310f);
        Assert.Null(started.Play.Find(question));
        isOpen = true;
        // The next attempt can be almost a minute away when the network returns, hence the limit
        // of 70 seconds.
        started.Play.WaitFor(() => SocketManager.socketState == SocketManager.SOCKET_CONNECTING, "the session does not try again", 70f);
        Until(SocketManager.IsOnline);
    }

    /// <summary>
    /// A part begins with its 16-bit type, which tells the client what follows, so the type has to
    /// be written before the content.
    /// </summary>
    private static void Time(DataStream part)
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_SYS_TIME);
        part.WriteInt64(1_780_000_000_000);
    }

    private static void NoFamilies(DataStream part)
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_VIEW_ALLY_LIST);
        part.WriteRaw(new byte[5]);
    }

    /// <summary>Sends a request while the game is offline, so that it has to connect first.</summary>
    private void Ask(int answer)
    {
        // Disconnecting only after the first connection is complete keeps that connection from
        // finishing later and hiding the reconnect under test.
        Until(SocketManager.IsOnline);
        SocketManager.Instance!.Disconnect();
        FmRequest.SendWithReconnect(NetProtocols.C_UI_ALLY_LIST_VIEW, answer, answers.Add, () => failures++, "h", 0);
    }

    /// <summary>Waits in real time for each frame, as the server does: the session would give up if the game's time ran much faster.</summary>
    private void Until(Func<bool> condition)
    {
        // Gives up after 1000 frames, which is 20 seconds of game time and at least 10 real
        // seconds.
        for (var i = 0; i < 1000 && !condition(); i++)
        {
            started.Play.Run(0.02f);
            Thread.Sleep(10);
        }
        // The condition is evaluated once more here, so it must have no side effects and must
        // still hold when asked again.
        Assert.True(condition());
    }
}
