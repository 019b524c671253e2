using System.Buffers;
using System.IO.Pipelines;
using System.Text;

namespace QX.Vdk;

/// <summary>
/// Talks to the realtime server in lines of text, about which friends are online and what somebody says right now. Its events can come on any thread.
/// </summary>
public sealed class VoomClient(string uid, string gid)
{
    private const byte EndToken = (byte)'\n';
    private const int LongestLine = 64 << 10, MostQueued = 100;

    private static readonly string[] SpecialMessages = ["[LOGGED_IN]", "[FAIL]", "[NO_USER]", "[SENT]"];

    private readonly Queue<string> queuedData = [];
    private IDuplexPipe? client;

    public delegate void OnMsgRecvedCallback(string fromName, string msg);

    public delegate void OnPresenceEventRecvedCallback(string fromQid, string gid, string connected, string? status);

    public delegate void OnUpdateNotifyEventRecvedCallback(string fromQid, string updateMsg);

    public delegate void OnDisconnectCallback();

    /// <summary>Raised when somebody writes to the player.</summary>
    public event OnMsgRecvedCallback? ChatMessageReceived;

    /// <summary>Raised for any other line.</summary>
    public event OnMsgRecvedCallback? MessageReceived;

    public event OnPresenceEventRecvedCallback? PresenceEventReceived;

    public event OnUpdateNotifyEventRecvedCallback? UpdateNotifyEventReceived;

    public event OnDisconnectCallback? Disconnected;

    public bool IsConnected => client is not null;

    /// <summary>Starts to talk to the server.</summary>
    /// <param name="line">A connection to the server, which already knows who is at this end.</param>
    /// <param name="initialFriends">The friends whose presence the player wants to know.</param>
    public void Connect(IDuplexPipe line, IEnumerable<string> initialFriends)
    {
        client = line;
        SendData($"4 session uid:{uid} gid:{gid} notif:1 friends:", doNotQueue: true);
        foreach (var friend in initialFriends)
            AddFriend(friend, doNotQueue: true);
        while (queuedData.TryPeek(out var next) && SendData(next, doNotQueue: true))
            queuedData.Dequeue();
        _ = Read(line);
    }

    public void Disconnect()
    {
        var line = Interlocked.Exchange(ref client, null);
        line?.Output.Complete();
        line?.Input.CancelPendingRead();
    }

    /// <summary>Sends a line; false when nothing was written.</summary>
    /// <param name="doNotQueue">If false, a line without a connection waits for one.</param>
    public bool SendData(string data, bool doNotQueue = false)
    {
        // A line break would begin another command.
        data = data.Replace('\r', ' ').Replace('\n', ' ');
        if (client is not { } line)
        {
            if (!doNotQueue && queuedData.Count < MostQueued)
                queuedData.Enqueue(data);
            return false;
        }
        try
        {
            Encoding.UTF8.GetBytes(data, line.Output);
            line.Output.Write([EndToken]);
            var sending = line.Output.FlushAsync();
            return !sending.IsCompletedSuccessfully || !sending.Result.IsCompleted;
        }
        catch (Exception e) when (e is IOException or InvalidOperationException)
        {
            Log.Info($"A line to the realtime server is lost: {e.Message}");
            return false;
        }
    }

    public void AddFriend(string qid, bool doNotQueue) => SendData("4 friendlist add:" + qid, doNotQueue);

    public void RemoveFriend(string qid) => SendData("4 friendlist del:" + qid);

    public void CheckIfUserIsOnline(string qid) => SendData("4 owho uid:" + qid);

    public void SendChatMessage(string toQid, string message) => SendData($"4 ochat to:{toQid} msg:{message}");

    public void SendMessage(string toQid, string message, string scope, bool store) =>
        SendData($"4 omsg to:{toQid} msg:{message} scope:{scope} store:{(store ? 1 : 0)}");

    public void SendUpdate(string message) => SendData($"4 update scope:friends msg:{message} gid:{gid}");

    public void EnableOrDisableNotif(bool disable) => SendData("4 notif:" + (disable ? 0 : 1));

    private async Task Read(IDuplexPipe line)
    {
        try
        {
            while (true)
            {
                var read = await line.Input.ReadAsync().ConfigureAwait(false);
                var rest = read.Buffer;
                while (rest.PositionOf(EndToken) is { } end)
                {
                    if (rest.Slice(0, end) is { Length: <= LongestLine } text)
                        ProcessCommands(Encoding.UTF8.GetString(text));
                    rest = rest.Slice(rest.GetPosition(1, end));
                }
                if (read.IsCompleted || read.IsCanceled || rest.Length > LongestLine)
                    break;
                line.Input.AdvanceTo(rest.Start, rest.End);
            }
        }
        catch (IOException e)
        {
            Log.Info($"The realtime server is gone: {e.Message}");
        }
        await line.Input.CompleteAsync().ConfigureAwait(false);
        if (Interlocked.CompareExchange(ref client, null, line) == line)
            Disconnected?.Invoke();
    }

    /// <summary>Raises the event for a line. One that is too short for its kind is dropped.</summary>
    private void ProcessCommands(string line)
    {
        if (SpecialMessages.Contains(line) || line.StartsWith("imsg", StringComparison.Ordinal))
            return;
        if (line.StartsWith("ichat", StringComparison.Ordinal))
        {
            if (line.Split(' ', 4) is [_, _, var from, var text])
                ChatMessageReceived?.Invoke(from, text);
        }
        else if (line.StartsWith("pres", StringComparison.Ordinal))
        {
            if (line.Split(' ', 8) is [_, var from, var game, var connected, .. var more])
                PresenceEventReceived?.Invoke(from, game, connected, more.Length == 4 ? more[^1] : null);
        }
        else if (line.StartsWith("updateNotify", StringComparison.Ordinal))
        {
            if (line.Split(' ', 3) is [_, var from, var notice])
                UpdateNotifyEventReceived?.Invoke(from, notice);
        }
        else
            MessageReceived?.Invoke("voom", line);
    }
}
