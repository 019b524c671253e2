using System.Buffers.Binary;

namespace QXNet;

/// <summary>Splits received data into frames: four bytes with the length of the payload, then the payload.</summary>
public sealed class DataHolder
{
    /// <summary>The largest frame that is accepted, in bytes. No server sends more at once.</summary>
    public const int LargestFrame = 16 << 20;

    private const int LengthBytes = 4;

    private byte[] cache = new byte[4096];
    private int head, tail;
    private bool isToldOfRest;

    public int Count => tail - head;

    /// <summary>Whether the stream is out of step. Then only a new connection helps.</summary>
    public bool IsBroken { get; private set; }

    public void PushData(ReadOnlySpan<byte> data)
    {
        if (tail + data.Length > cache.Length)
        {
            // The room of what was already taken is used first.
            cache.AsSpan(head, Count).CopyTo(cache);
            (head, tail) = (0, Count);
            if (tail + data.Length > cache.Length)
                Array.Resize(ref cache, Math.Max(tail + data.Length, cache.Length * 2));
        }
        data.CopyTo(cache.AsSpan(tail));
        tail += data.Length;
        isToldOfRest = false;
    }

    /// <summary>Takes the next complete payload out of the cache; null if there is none.</summary>
    public byte[]? PopPayload()
    {
        if (IsBroken || Count == 0)
            return null;
        if (Count < LengthBytes)
        {
            TellOfRest("cannot read package length");
            return null;
        }
        var length = BinaryPrimitives.ReadInt32BigEndian(cache.AsSpan(head));
        if (length is < 1 or > LargestFrame)
        {
            IsBroken = true;
            QxLog.Error("[DataHolder Pop] wrong package length");
            return null;
        }
        if (Count < LengthBytes + length)
        {
            TellOfRest("package splitted, waiting for complete data");
            return null;
        }
        var payload = cache.AsSpan(head + LengthBytes, length).ToArray();
        head += LengthBytes + length;
        if (head == tail)
            head = tail = 0;
        return payload;
    }

    public void Reset()
    {
        head = tail = 0;
        IsBroken = false;
    }

    /// <summary>Logs only once for each piece that arrives, because the rest may take many steps to come.</summary>
    private void TellOfRest(string text)
    {
        if (!isToldOfRest)
            QxLog.Info("net", "[DataHolder Pop] " + text);
        isToldOfRest = true;
    }
}
