using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using QXGame;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// A server of the game's protocol on this computer: it listens on the loopback address alone and takes frames of a big-endian
/// length and a payload. Stand-ins add what they answer by message.
/// </summary>
public sealed class LocalGameServer : IDisposable
{
    private const int LargestFrame = 1 << 20;

    /// <summary>Where the message id stands in a payload, by the protocol of its first byte.</summary>
    private static readonly Dictionary<byte, int> IdPlaces = new() { [NetProtocols.MESSAGE_PROTOCOL] = 21, [NetProtocols.STATELESS_MESSAGE_PROTOCOL] = 5 };

    private readonly TcpListener listener;
    private readonly CancellationTokenSource closing = new();
    private readonly Lock gate = new();
    private readonly SemaphoreSlim sending = new(1);
    private readonly Dictionary<(byte Protocol, uint Message), Func<byte[], byte[]?>> answers = [];
    private readonly List<NetworkStream> clients = [];

    /// <summary>Requests and news that are being worked on.</summary>
    private int underWay;

    /// <param name="port">0 takes any that is free.</param>
    public LocalGameServer(int port = 0)
    {
        listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        Background.Watch(IsBusy);
        _ = Accept();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>"127.0.0.1:port".</summary>
    public string Address => $"{IPAddress.Loopback}:{Port}";

    /// <summary>Sent to everybody who connects.</summary>
    public byte[]? Greeting { get; init; }

    /// <summary>Turns a whole frame into what really goes out, piece by piece: for trying the game with a server that misbehaves.</summary>
    public Func<byte[], IEnumerable<byte[]>> Sending { get; set; } = static frame => [frame];

    /// <summary>How it answers from now on.</summary>
    public AnswerKind Answers { get; set; }

    /// <param name="protocol">The first byte of the request.</param>
    /// <param name="message">The number of the request.</param>
    /// <param name="answer">From the payload of a request to that of its answer; null sends none. Runs on any thread.</param>
    public void Add(byte protocol, uint message, Func<byte[], byte[]?> answer)
    {
        lock (gate)
            answers[(protocol, message)] = answer;
    }

    /// <summary>Tells everybody who is connected something.</summary>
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

    /// <summary>Also when somebody has asked, and nobody has looked yet. In this order: whoever takes a request is counted before it is gone.</summary>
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
            // The program ends.
        }
    }

    private async Task Serve(TcpClient client)
    {
        using (client)
        {
            var stream = client.GetStream();
            try
            {
                await Work(async () =>
                {
                    lock (gate)
                        clients.Add(stream);
                    if (Greeting is not null)
                        await Send(stream, Greeting).ConfigureAwait(false);
                }).ConfigureAwait(false);
                var isTalking = true;
                // Only looks whether there is something to read: whoever asks "is busy" must not find it gone and nobody at work.
                while (isTalking && await client.Client.ReceiveAsync(new byte[1], SocketFlags.Peek, closing.Token).ConfigureAwait(false) > 0)
                    await Work(async () => isTalking = await AnswerNext(stream).ConfigureAwait(false)).ConfigureAwait(false);
            }
            catch (Exception e) when (e is OperationCanceledException or IOException or SocketException or ObjectDisposedException)
            {
                // The game left.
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

    /// <summary>False when what came is no request.</summary>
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
        // An answer and a piece of news at once must not mix.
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
