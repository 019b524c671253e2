using System.Net.Sockets;

namespace QXNet;

/// <summary>One TCP connection. Nothing here ever waits: connecting runs in the background, and sending and receiving do what is possible right now.</summary>
public sealed class NetSocket(string host, int port)
{
    private readonly CancellationTokenSource ending = new();
    private Socket? socket;
    private byte[] unsent = [];

    /// <summary>Also false once the other side has closed the connection.</summary>
    public bool Connected => socket is { Connected: true } open && !(open.Poll(0, SelectMode.SelectRead) && open.Available == 0);

    /// <param name="seconds">How long the attempt may take.</param>
    /// <param name="done">Called once between two frames, with null when connected, or else the reason. Never called after <see cref="Disconnect"/>.</param>
    public void Connect(float seconds, Action<string?> done) => _ = Background.Run(async () =>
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

    /// <summary>Sends what is possible now; the rest waits for <see cref="Flush"/>. A server that reads nothing for a long time is disconnected.</summary>
    public bool Send(ReadOnlySpan<byte> data)
    {
        if (unsent.Length == 0)
            data = data[Write(data)..];
        if (data.Length > 0)
            unsent = [.. unsent, .. data];
        if (unsent.Length > DataHolder.LargestFrame)
            Disconnect();
        return socket is not null;
    }

    /// <summary>Sends what waits, as far as that is possible now.</summary>
    public void Flush()
    {
        if (unsent.Length > 0)
            unsent = unsent[Write(unsent)..];
    }

    /// <summary>Returns how many bytes have arrived; 0 when there are none yet.</summary>
    public int Receive(Span<byte> buffer)
    {
        if (socket is not { Available: > 0 })
            return 0;
        var count = socket.Receive(buffer, SocketFlags.None, out var error);
        return error == SocketError.Success ? count : 0;
    }

    /// <summary>Returns how many bytes were sent.</summary>
    private int Write(ReadOnlySpan<byte> data)
    {
        var count = 0;
        while (count < data.Length && socket is { } open)
        {
            count += open.Send(data[count..], SocketFlags.None, out var error);
            if (error == SocketError.WouldBlock)
                break;
            if (error != SocketError.Success)
                Disconnect();
        }
        return count;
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
