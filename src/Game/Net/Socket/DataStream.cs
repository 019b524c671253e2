using System.Buffers.Binary;
using System.Text;

namespace QXNet;

/// <summary>
/// A buffer that messages are written to and read from, at one position. The game server's protocol puts the most significant
/// byte first; texts are UTF-8 after a count of their bytes.
/// </summary>
public sealed partial class DataStream
{
    private readonly int start;
    private readonly bool isFixed;
    private byte[] buffer;
    private int position, length;

    /// <summary>Empty, and growing.</summary>
    public DataStream(bool isBigEndian = true)
    {
        buffer = new byte[64];
        IsBigEndian = isBigEndian;
    }

    /// <summary>Works on an array itself: it can be overwritten, but not grow.</summary>
    public DataStream(byte[] buffer, bool isBigEndian = true) : this(buffer, 0, buffer.Length, isBigEndian) { }

    /// <summary>Works on a part of an array itself.</summary>
    public DataStream(byte[] buffer, int index, int count, bool isBigEndian = true)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)index + (uint)count, (uint)buffer.Length);
        (this.buffer, start, length, isFixed, IsBigEndian) = (buffer, index, count, true, isBigEndian);
    }

    public bool IsBigEndian { get; set; }

    public long Position
    {
        get => position;
        set => position = value is >= 0 and <= int.MaxValue ? (int)value : throw new ArgumentOutOfRangeException(nameof(value));
    }

    public long Length => length;

    /// <summary>How many bytes are still to be read.</summary>
    public int Left => Math.Max(0, length - position);

    public ReadOnlySpan<byte> Written => buffer.AsSpan(start, length);

    public byte[] ToByteArray() => Written.ToArray();

    /// <summary>Moves to an offset from the start, the present place or the end, and tells where that is.</summary>
    public long Seek(long offset, SeekOrigin origin) => Position = offset + origin switch
    {
        SeekOrigin.Begin => 0,
        SeekOrigin.Current => position,
        _ => length,
    };

    /// <summary>Empties a growing stream, which keeps its room.</summary>
    public void Reset() => position = length = 0;

    public void WriteByte(byte value) => Room(1)[0] = value;

    public void WriteSByte(sbyte value) => Room(1)[0] = (byte)value;

    public void WriteInt16(short value) => WriteUInt16((ushort)value);

    public void WriteUInt16(ushort value)
    {
        var room = Room(2);
        if (IsBigEndian)
            BinaryPrimitives.WriteUInt16BigEndian(room, value);
        else
            BinaryPrimitives.WriteUInt16LittleEndian(room, value);
    }

    public void WriteInt32(int value) => WriteUInt32((uint)value);

    public void WriteUInt32(uint value)
    {
        var room = Room(4);
        if (IsBigEndian)
            BinaryPrimitives.WriteUInt32BigEndian(room, value);
        else
            BinaryPrimitives.WriteUInt32LittleEndian(room, value);
    }

    public void WriteInt64(long value) => WriteUInt64((ulong)value);

    public void WriteUInt64(ulong value)
    {
        var room = Room(8);
        if (IsBigEndian)
            BinaryPrimitives.WriteUInt64BigEndian(room, value);
        else
            BinaryPrimitives.WriteUInt64LittleEndian(room, value);
    }

    public void WriteFloat(float value) => WriteUInt32(BitConverter.SingleToUInt32Bits(value));

    /// <summary>At most 255 bytes; longer texts are cut between letters.</summary>
    public void WriteString8(string text)
    {
        var count = Fit(text, byte.MaxValue, out var letters);
        WriteByte((byte)count);
        Encoding.UTF8.GetBytes(text.AsSpan(0, letters), Room(count));
    }

    /// <summary>At most 65,535 bytes; longer texts are cut between letters.</summary>
    public void WriteString16(string text)
    {
        var count = Fit(text, ushort.MaxValue, out var letters);
        WriteUInt16((ushort)count);
        Encoding.UTF8.GetBytes(text.AsSpan(0, letters), Room(count));
    }

    /// <summary>Counts letters, not bytes, and writes a question mark for each that is not ASCII. Nothing reads this form back.</summary>
    public void WriteString16ASCIIEncoding(string text)
    {
        ArgumentNullException.ThrowIfNull(text);
        var count = Math.Min(text.Length, ushort.MaxValue);
        WriteUInt16((ushort)count);
        var room = Room(count);
        for (var i = 0; i < count; i++)
            room[i] = char.IsAscii(text[i]) ? (byte)text[i] : (byte)'?';
    }

    public void WriteRaw(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Room(bytes.Length));

    public void WriteRaw(byte[] bytes, int offset, int count) => WriteRaw(bytes.AsSpan(offset, count));

    public byte ReadByte() => Take(1)[0];

    public sbyte ReadSByte() => (sbyte)Take(1)[0];

    public short ReadInt16() => (short)ReadUInt16();

    public ushort ReadUInt16() => IsBigEndian ? BinaryPrimitives.ReadUInt16BigEndian(Take(2)) : BinaryPrimitives.ReadUInt16LittleEndian(Take(2));

    public int ReadInt32() => (int)ReadUInt32();

    public uint ReadUInt32() => IsBigEndian ? BinaryPrimitives.ReadUInt32BigEndian(Take(4)) : BinaryPrimitives.ReadUInt32LittleEndian(Take(4));

    public long ReadInt64() => (long)ReadUInt64();

    public ulong ReadUInt64() => IsBigEndian ? BinaryPrimitives.ReadUInt64BigEndian(Take(8)) : BinaryPrimitives.ReadUInt64LittleEndian(Take(8));

    public float ReadFloat() => BitConverter.UInt32BitsToSingle(ReadUInt32());

    /// <summary>A text that the end cuts off gives what is there.</summary>
    public string ReadString8()
    {
        int count = ReadByte();
        return Encoding.UTF8.GetString(Take(Math.Min(count, Left)));
    }

    public string ReadString16()
    {
        int count = ReadUInt16();
        return Encoding.UTF8.GetString(Take(Math.Min(count, Left)));
    }

    /// <exception cref="EndOfStreamException">There are not so many left.</exception>
    public byte[] ReadRaw(int count) => Take(count).ToArray();

    private static int Fit(string text, int most, out int letters)
    {
        ArgumentNullException.ThrowIfNull(text);
        letters = text.Length;
        var count = Encoding.UTF8.GetByteCount(text);
        while (count > most)
        {
            letters--;
            if (letters > 0 && char.IsHighSurrogate(text[letters - 1]))
                letters--;
            count = Encoding.UTF8.GetByteCount(text.AsSpan(0, letters));
        }
        return count;
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        if (count < 0 || count > Left)
            throw new EndOfStreamException($"{count} bytes were wanted where {Left} are left");
        position += count;
        return buffer.AsSpan(start + position - count, count);
    }

    private Span<byte> Room(int count)
    {
        var end = position + count;
        if (end > length)
        {
            if (isFixed)
                throw new EndOfStreamException("The buffer is full");
            if (end > buffer.Length)
                Array.Resize(ref buffer, Math.Max(end, buffer.Length * 2));
            length = end;
        }
        position = end;
        return buffer.AsSpan(start + end - count, count);
    }
}
