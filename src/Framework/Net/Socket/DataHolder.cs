using System.Buffers.Binary;

namespace QXNet;

/// <summary>Cuts what arrives into frames: the length of the payload in four bytes, then the payload.</summary>
public sealed class DataHolder
{
    /// <summary>No server sends more at once.</summary>
    public const int LargestFrame = 16 << 20;

    private const int LengthBytes = 4;

    private byte[] cache = new byte[4096];
    private int head, tail;
    private bool isToldOfRest;

    public int Count => tail - head;

    /// <summary>The stream is out of step: only a new connection helps.</summary>
    public bool IsBroken { get; private set; }

    public void PushData(ReadOnlySpan<byte> data)
    {
        if (tail + data.Length > cache.Length)
        {
            // What was taken makes room first.
            cache.AsSpan(head, Count).CopyTo(cache);
            (head, tail) = (0, Count);
            if (tail + data.Length > cache.Length)
                Array.Resize(ref cache, Math.Max(tail + data.Length, cache.Length * 2));
        }
        data.CopyTo(cache.AsSpan(tail));
        tail += data.Length;
        isToldOfRest = false;
    }

    /// <summary>The next whole payload, or null. It has left the cache already, whatever becomes of it.</summary>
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

    /// <summary>Once for all that has arrived: the rest may take many steps to come.</summary>
    private void TellOfRest(string text)
    {
        if (!isToldOfRest)
            QxLog.Info("net", "[DataHolder Pop] " + text);
        isToldOfRest = true;
    }
}
