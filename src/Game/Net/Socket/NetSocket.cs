using System.Net.Sockets;

namespace QXNet;

/// <summary>One TCP connection. Nothing here ever waits: connecting runs beside the game, and sending and reading take what is possible now.</summary>
public sealed class NetSocket(string host, int port)
{
    private readonly CancellationTokenSource ending = new();
    private Socket? socket;

    public string Host => host;

    public int Port => port;

    /// <summary>Also false once the other side has hung up.</summary>
    public bool Connected => socket is { Connected: true } open && !(open.Poll(0, SelectMode.SelectRead) && open.Available == 0);

    /// <param name="seconds">How long the attempt may take.</param>
    /// <param name="done">Called once between two frames: null when connected, else why not. Not after <see cref="Disconnect"/>.</param>
    public void Connect(float seconds, Action<string?> done) => _ = Task.Run(async () =>
    {
        var attempt = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        string? error = null;
        try
        {
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(ending.Token);
            limit.CancelAfter(TimeSpan.FromSeconds(seconds));
            await attempt.ConnectAsync(host, port, limit.Token).ConfigureAwait(false);
            attempt.Blocking = false;
        }
        catch (OperationCanceledException)
        {
            error = $"connect to {host}:{port} time out";
        }
        catch (Exception e) when (e is SocketException or ArgumentException or ObjectDisposedException)
        {
            error = e.Message;
        }
        App.Post(() => Finish(attempt, error, done));
    });

    public void Disconnect()
    {
        if (!ending.IsCancellationRequested)
            QxLog.Info("net", "[NetSocket Disconnect]");
        ending.Cancel();
        socket?.Dispose();
        socket = null;
    }

    /// <summary>
    /// False when it cannot all go out: a server that does not read is as good as gone. The connection then ends, since half a
    /// message would spoil all that follow.
    /// </summary>
    public bool Send(ReadOnlySpan<byte> data)
    {
        if (socket is null)
            return false;
        while (data.Length > 0)
        {
            var sent = socket.Send(data, SocketFlags.None, out var error);
            if (error != SocketError.Success)
            {
                Disconnect();
                return false;
            }
            data = data[sent..];
        }
        return true;
    }

    /// <summary>How many bytes arrived; 0 when there are none yet.</summary>
    public int Receive(Span<byte> buffer)
    {
        if (socket is not { Available: > 0 })
            return 0;
        var count = socket.Receive(buffer, SocketFlags.None, out var error);
        return error == SocketError.Success ? count : 0;
    }

    private void Finish(Socket attempt, string? error, Action<string?> done)
    {
        if (ending.IsCancellationRequested || error is not null)
            attempt.Dispose();
        else
            socket = attempt;
        if (!ending.IsCancellationRequested)
            done(error);
    }
}
