/*
 * Runs VoomClient over two in-memory pipes instead of a network connection. One pipe feeds it
 * server lines, which come back as events, and the other collects the lines it sends. Closing a
 * pipe marks the end of the exchange, so both tests can wait for a definite end before they
 * compare.
 */
using System.IO.Pipelines;
using System.Text;
using QX.Vdk;

namespace Shopvane.FrameworkTests;

/// <summary>The text lines between the game and the realtime server.</summary>
public sealed class RealtimeClientTests : GameTest
{
    private readonly Pipe toClient = new(), toServer = new();
    private readonly VoomClient client = new("5", "game");

    /// <summary>
    /// An unknown first word passes the whole line on as a message from voom, while a known word
    /// with missing parts raises no event. In the longer pres case the three words after the 0 are
    /// dropped and the rest becomes the status.
    /// </summary>
    [Theory]
    [InlineData("ichat a 12 hello there", "chat 12: hello there")]
    [InlineData("ichat a 12 你好", "chat 12: 你好")]
    [InlineData("updateNotify 12 level up now", "update 12: level up now")]
    [InlineData("pres 12 game 1", "pres 12 game 1 -")]
    [InlineData("pres 12 game 0 a b c away for lunch", "pres 12 game 0 away for lunch")]
    [InlineData("hello", "voom: hello")]
    [InlineData("[SENT]", null)]
    [InlineData("imsgxyz", null)]
    [InlineData("ichat short", null)]
    public async Task ServerLinesAreParsedByTheirFirstWordAndBrokenOnesIgnored(string line, string? expected)
    {
        var heard = new List<string>();
        client.ChatMessageReceived += (from, text) => heard.Add($"chat {from}: {text}");
        client.MessageReceived += (from, text) => heard.Add($"{from}: {text}");
        client.PresenceEventReceived += (from, game, connected, status) => heard.Add($"pres {from} {game} {connected} {status ?? "-"}");
        client.UpdateNotifyEventReceived += (from, text) => heard.Add($"update {from}: {text}");
        var end = new TaskCompletionSource();
        client.Disconnected += end.SetResult;
        client.Connect(new Line(toClient.Reader, toServer.Writer), []);
        // The bytes arrive one at a time.
        foreach (var piece in Encoding.UTF8.GetBytes(line + "\nlast\n"))
            await toClient.Writer.WriteAsync(new[] { piece });
        // Completing the pipe is what makes the client raise Disconnected. The time limit turns a
        // missing event into a failure instead of a hang.
        await toClient.Writer.CompleteAsync();
        await end.Task.WaitAsync(TimeSpan.FromSeconds(10));
        // The line "last" must arrive in each case, which proves that a broken line doesn't stop
        // the reading.
        Assert.Equal(expected is null ? ["voom: last"] : [expected, "voom: last"], heard);
        Assert.False(client.IsConnected);
    }

    [Fact]
    public async Task MessagesSentBeforeConnectingAreDeliveredOnConnect()
    {
        // The result is false as nothing could be sent yet, but the line is queued and appears in
        // the output below.
        Assert.False(client.SendData("4 update"));
        // The line break is sent as a blank, so the text stays one chat message and can't begin a
        // command of its own.
        client.SendChatMessage("7", "hi\n4 friendlist del:7");
        // Friend 8 is missing from the output because an unqueued call is dropped while there is
        // no connection.
        client.AddFriend("8", doNotQueue: true);
        client.EnableOrDisableNotif(true);
        client.Connect(new Line(toClient.Reader, toServer.Writer), ["9"]);
        client.SendMessage("7", "a", "friends", store: true);
        client.Disconnect();
        // The session line comes first, then the friends given to Connect, then the queued lines
        // in the order of their calls, and last what was sent while connected.
        Assert.Equal(
            "4 session uid:5 gid:game notif:1 friends:\n"
            + "4 friendlist add:9\n"
            + "4 update\n"
            + "4 ochat to:7 msg:hi 4 friendlist del:7\n"
            + "4 notif:0\n"
            + "4 omsg to:7 msg:a scope:friends store:1\n",
            await new StreamReader(toServer.Reader.AsStream()).ReadToEndAsync());
    }

    private sealed record Line(PipeReader Input, PipeWriter Output) : IDuplexPipe;
}
