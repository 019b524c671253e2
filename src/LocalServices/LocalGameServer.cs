using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// The game's logic server on this computer: it listens on the loopback address alone and takes frames of a big-endian length and a
/// payload. Stand-ins add what they answer by message.
/// </summary>
public sealed class LocalGameServer : IDisposable
{
    private const int LargestFrame = 1 << 20;

    /// <summary>Where the message id stands in a payload, by the protocol of its first byte.</summary>
    private static readonly Dictionary<byte, int> IdPlaces = new() { [1] = 21, [3] = 5 };

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource closing = new();
    private readonly Dictionary<(byte Protocol, uint Message), Func<byte[], byte[]?>> answers = [];

    public LocalGameServer()
    {
        listener.Start();
        _ = Accept();
    }

    /// <summary>"127.0.0.1:port".</summary>
    public string Address => listener.LocalEndpoint.ToString()!;

    /// <param name="answer">From the payload of a request to that of its answer; null sends none. Runs on any thread.</param>
    public void Add(byte protocol, uint message, Func<byte[], byte[]?> answer)
    {
        lock (answers)
            answers[(protocol, message)] = answer;
    }

    public void Dispose()
    {
        closing.Cancel();
        listener.Dispose();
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
            try
            {
                var stream = client.GetStream();
                var length = new byte[4];
                while (true)
                {
                    await stream.ReadExactlyAsync(length, closing.Token).ConfigureAwait(false);
                    var size = BinaryPrimitives.ReadInt32BigEndian(length);
                    if (size is < 1 or > LargestFrame)
                        return;
                    var payload = new byte[size];
                    await stream.ReadExactlyAsync(payload, closing.Token).ConfigureAwait(false);
                    if (Answer(payload) is not { } answer)
                        continue;
                    var frame = new byte[answer.Length + 4];
                    BinaryPrimitives.WriteInt32BigEndian(frame, answer.Length);
                    answer.CopyTo(frame, 4);
                    await stream.WriteAsync(frame, closing.Token).ConfigureAwait(false);
                }
            }
            catch (Exception e) when (e is OperationCanceledException or IOException or ObjectDisposedException)
            {
                // The game left.
            }
        }
    }

    private byte[]? Answer(byte[] payload)
    {
        if (!IdPlaces.TryGetValue(payload[0], out var place) || payload.Length < place + 4)
            return null;
        var message = BinaryPrimitives.ReadUInt32BigEndian(payload.AsSpan(place));
        Func<byte[], byte[]?>? answer;
        lock (answers)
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
