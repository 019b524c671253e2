using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using QXGame;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// A server for the game's protocol that only listens on the loopback address. A frame is a big-endian length and a
/// payload. Stand-ins add an answer for each message.
/// </summary>
public sealed class LocalGameServer : IDisposable
{
    private const int LargestFrame = 1 << 20;

    /// <summary>Offset of the message id in a payload, by the protocol that the first byte names.</summary>
    private static readonly Dictionary<byte, int> IdPlaces = new() { [NetProtocols.MESSAGE_PROTOCOL] = 21, [NetProtocols.STATELESS_MESSAGE_PROTOCOL] = 5 };

    private readonly TcpListener listener;
    private readonly CancellationTokenSource closing = new();
    private readonly Lock gate = new();
    private readonly SemaphoreSlim sending = new(1);
    private readonly Dictionary<(byte Protocol, uint Message), Func<byte[], byte[]?>> answers = [];
    private readonly List<NetworkStream> clients = [];

    /// <summary>How many requests and pushed messages are being handled.</summary>
    private int underWay;

    /// <param name="port">0 picks a free port.</param>
    public LocalGameServer(int port = 0)
    {
        listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        Background.Watch(IsBusy);
        _ = Accept();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>The server's address, as "127.0.0.1:port".</summary>
    public string Address => $"{IPAddress.Loopback}:{Port}";

    /// <summary>Sent to each client that connects.</summary>
    public byte[]? Greeting { get; init; }

    /// <summary>Turns a frame into the pieces that are really sent, to try the game with a server that misbehaves.</summary>
    public Func<byte[], IEnumerable<byte[]>> Sending { get; set; } = static frame => [frame];

    /// <summary>How the server answers from now on, to imitate faults.</summary>
    public AnswerKind Answers { get; set; }

    /// <param name="protocol">The first byte of the request.</param>
    /// <param name="message">The message id of the request.</param>
    /// <param name="answer">Turns the payload of a request into that of its answer; null sends none. Called on any thread.</param>
    public void Add(byte protocol, uint message, Func<byte[], byte[]?> answer)
    {
        lock (gate)
            answers[(protocol, message)] = answer;
    }

    /// <summary>Sends a payload to every connected client.</summary>
    public void Push(byte[] payload)
    {
        NetworkStream[] all;
        lock (gate)
            all = [.. clients];
        foreach (var client in all)
            _ = Work(() => Send(client, payload));
    }

    public void Dispose()
    {
        Background.Forget(IsBusy);
        closing.Cancel();
        listener.Dispose();
        lock (gate)
            foreach (var client in clients)
                client.Dispose();
    }

    /// <summary>Whether a request waits or is being handled. The order matters: a request is counted as under way before it is taken from its stream.</summary>
    private bool IsBusy()
    {
        lock (gate)
            return listener.Pending() || clients.Exists(static client => client.DataAvailable) || Volatile.Read(ref underWay) > 0;
    }

    private async Task Accept()
    {
        try
        {
            while (true)
                _ = Serve(await listener.AcceptTcpClientAsync(closing.Token).ConfigureAwait(false));
        }
        catch (Exception e) when (e is OperationCanceledException or SocketException or ObjectDisposedException)
        {
            // The server was closed.
        }
    }

    private async Task Serve(TcpClient client)
    {
        using (client)
        {
            var stream = client.GetStream();
            try
            {
                // Otherwise the system may hold a message back for 40 ms, until the one before is confirmed: many frames where time runs fast.
                client.NoDelay = true;
                await Work(async () =>
                {
                    lock (gate)
                        clients.Add(stream);
                    if (Greeting is not null)
                        await Send(stream, Greeting).ConfigureAwait(false);
                }).ConfigureAwait(false);
                var isTalking = true;
                // Only peeks, so that IsBusy sees the waiting request until Work has counted it.
                while (isTalking && await client.Client.ReceiveAsync(new byte[1], SocketFlags.Peek, closing.Token).ConfigureAwait(false) > 0)
                    await Work(async () => isTalking = await AnswerNext(stream).ConfigureAwait(false)).ConfigureAwait(false);
            }
            catch (Exception e) when (e is OperationCanceledException or IOException or SocketException or ObjectDisposedException)
            {
                // The client has left, or the server was closed.
            }
            finally
            {
                lock (gate)
                    clients.Remove(stream);
            }
        }
    }

    private async Task Work(Func<Task> work)
    {
        Interlocked.Increment(ref underWay);
        try
        {
            await work().ConfigureAwait(false);
        }
        finally
        {
            Interlocked.Decrement(ref underWay);
        }
    }

    /// <summary>Reads and answers one request. False if what came is no valid frame.</summary>
    private async Task<bool> AnswerNext(NetworkStream stream)
    {
        var length = new byte[4];
        await stream.ReadExactlyAsync(length, closing.Token).ConfigureAwait(false);
        var size = BinaryPrimitives.ReadInt32BigEndian(length);
        if (size is < 1 or > LargestFrame)
            return false;
        var payload = new byte[size];
        await stream.ReadExactlyAsync(payload, closing.Token).ConfigureAwait(false);
        if (Answer(payload) is { } answer)
            await Send(stream, answer).ConfigureAwait(false);
        return true;
    }

    private async Task Send(NetworkStream stream, byte[] payload)
    {
        switch (Answers)
        {
            case AnswerKind.Never:
                return;
            case AnswerKind.Late:
                _ = SendLate(stream, payload);
                return;
            case AnswerKind.Wrong:
                payload = "<html>"u8.ToArray();
                break;
            case AnswerKind.Twice:
                await SendNow(stream, payload).ConfigureAwait(false);
                break;
        }
        await SendNow(stream, payload).ConfigureAwait(false);
    }

    private async Task SendLate(NetworkStream stream, byte[] payload)
    {
        await Task.Delay(StandIns.Web.Lateness, closing.Token).ConfigureAwait(false);
        await SendNow(stream, payload).ConfigureAwait(false);
    }

    private async Task SendNow(NetworkStream stream, byte[] payload)
    {
        var frame = new byte[payload.Length + 4];
        BinaryPrimitives.WriteInt32BigEndian(frame, payload.Length);
        payload.CopyTo(frame, 4);
        // An answer and a pushed message may be sent at the same time; their bytes must not mix.
        await sending.WaitAsync(closing.Token).ConfigureAwait(false);
        try
        {
            foreach (var piece in Sending(frame))
                await stream.WriteAsync(piece, closing.Token).ConfigureAwait(false);
        }
        finally
        {
            sending.Release();
        }
    }

    private byte[]? Answer(byte[] payload)
    {
        if (!IdPlaces.TryGetValue(payload[0], out var place) || payload.Length < place + 4)
            return null;
        var message = BinaryPrimitives.ReadUInt32BigEndian(payload.AsSpan(place));
        Func<byte[], byte[]?>? answer;
        lock (gate)
            answers.TryGetValue((payload[0], message), out answer);
        try
        {
            return answer?.Invoke(payload);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"The local game server's answer to message {message}");
            return null;
        }
    }
}
