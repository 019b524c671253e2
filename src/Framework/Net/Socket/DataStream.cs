using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Unicode;

namespace QXNet;

/// <summary>
/// A buffer that messages are written to and read from, at one position. The game server's protocol puts the most significant
/// byte first; texts are UTF-8 after a count of their bytes.
/// </summary>
public sealed class DataStream
{
    private byte[] buffer;
    private int position, length;

    /// <summary>Makes an empty buffer to write to.</summary>
    public DataStream() => buffer = new byte[64];

    /// <summary>Makes a buffer to read received data from.</summary>
    public DataStream(byte[] received) => (buffer, length) = (received, received.Length);

    /// <summary>Whether the most significant byte of a number comes first.</summary>
    public bool IsBigEndian { get; set; } = true;

    public int Position
    {
        get => position;
        set => position = value >= 0 ? value : throw new ArgumentOutOfRangeException(nameof(value));
    }

    public int Length => length;

    /// <summary>How many bytes are still to be read.</summary>
    public int Left => Math.Max(0, length - position);

    public ReadOnlySpan<byte> Written => buffer.AsSpan(0, length);

    public byte[] ToByteArray() => Written.ToArray();

    /// <summary>Empties the buffer, but keeps its memory.</summary>
    public void Reset() => position = length = 0;

    public void WriteByte(byte value) => Room(1)[0] = value;

    public void WriteSByte(sbyte value) => WriteByte((byte)value);

    public void WriteInt16(short value) => WriteInteger(value);

    public void WriteUInt16(ushort value) => WriteInteger(value);

    public void WriteInt32(int value) => WriteInteger(value);

    public void WriteUInt32(uint value) => WriteInteger(value);

    public void WriteInt64(long value) => WriteInteger(value);

    public void WriteUInt64(ulong value) => WriteInteger(value);

    public void WriteFloat(float value) => WriteInteger(BitConverter.SingleToUInt32Bits(value));

    /// <summary>Writes a text of at most 255 bytes; a longer one is cut between two characters.</summary>
    public void WriteString8(string text)
    {
        var bytes = Encode(text, byte.MaxValue);
        WriteByte((byte)bytes.Length);
        WriteRaw(bytes);
    }

    /// <summary>Writes a text of at most 65,535 bytes; a longer one is cut between two characters.</summary>
    public void WriteString16(string text)
    {
        var bytes = Encode(text, ushort.MaxValue);
        WriteUInt16((ushort)bytes.Length);
        WriteRaw(bytes);
    }

    public void WriteRaw(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Room(bytes.Length));

    /// <summary>Writes a text in ASCII. All other characters become question marks.</summary>
    public void WriteString16ASCIIEncoding(string text) => WriteString16(Encoding.ASCII.GetString(Encoding.ASCII.GetBytes(text)));

    public byte ReadByte() => Take(1)[0];

    public sbyte ReadSByte() => (sbyte)ReadByte();

    public short ReadInt16() => ReadInteger<short>();

    public ushort ReadUInt16() => ReadInteger<ushort>();

    public int ReadInt32() => ReadInteger<int>();

    public uint ReadUInt32() => ReadInteger<uint>();

    public long ReadInt64() => ReadInteger<long>();

    public ulong ReadUInt64() => ReadInteger<ulong>();

    public float ReadFloat() => BitConverter.UInt32BitsToSingle(ReadUInt32());

    /// <summary>Reads a text. If the data ends too early, the text is what there is.</summary>
    public string ReadString8()
    {
        int count = ReadByte();
        return Encoding.UTF8.GetString(Take(Math.Min(count, Left)));
    }

    /// <inheritdoc cref="ReadString8"/>
    public string ReadString16()
    {
        int count = ReadUInt16();
        return Encoding.UTF8.GetString(Take(Math.Min(count, Left)));
    }

    /// <exception cref="EndOfStreamException">There are fewer bytes left.</exception>
    public byte[] ReadRaw(int count) => Take(count).ToArray();

    /// <summary>Some modules have a second part that the server only sends now and then. It is there unless another module begins here.</summary>
    public bool HoldsMore(int size)
    {
        if (Left < size)
            return false;
        var next = ReadInt16();
        Position -= sizeof(short);
        return next != QXGame.NetProtocols.DMC_UI;
    }

    /// <summary>Skips values of these types, the given number of times.</summary>
    /// <param name="letters">A letter for each value: "b" for 1 byte, "h" for 2, "i" and "f" for 4, "s" and "w" for texts, any other letter for 8.</param>
    public void Skip(string letters, int times = 1)
    {
        for (; times > 0; times--)
            foreach (var letter in letters)
                Take(letter switch
                {
                    'b' => 1,
                    'h' => 2,
                    'i' or 'f' => 4,
                    's' => ReadByte(),
                    'w' => ReadUInt16(),
                    _ => 8,
                });
    }

    private void WriteInteger<T>(T value) where T : unmanaged, IBinaryInteger<T>
    {
        var room = Room(Unsafe.SizeOf<T>());
        _ = IsBigEndian ? value.WriteBigEndian(room) : value.WriteLittleEndian(room);
    }

    private T ReadInteger<T>() where T : unmanaged, IBinaryInteger<T>, IMinMaxValue<T>
    {
        var bytes = Take(Unsafe.SizeOf<T>());
        var isUnsigned = T.MinValue == T.Zero;
        return IsBigEndian ? T.ReadBigEndian(bytes, isUnsigned) : T.ReadLittleEndian(bytes, isUnsigned);
    }

    private static byte[] Encode(string text, int most)
    {
        var bytes = new byte[Math.Min(most, Encoding.UTF8.GetByteCount(text))];
        Utf8.FromUtf16(text, bytes, out _, out var count);
        return bytes[..count];
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        if (count < 0 || count > Left)
            throw new EndOfStreamException($"{count} bytes were wanted where {Left} are left");
        position += count;
        return buffer.AsSpan(position - count, count);
    }

    private Span<byte> Room(int count)
    {
        var end = position + count;
        if (end > buffer.Length)
            Array.Resize(ref buffer, Math.Max(end, buffer.Length * 2));
        length = Math.Max(length, end);
        position = end;
        return buffer.AsSpan(end - count, count);
    }
}
