using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace Shopvane;

/// <summary>
/// Reads the Protocol Buffers form of the data file. Damaged data can't make it read beyond the end, or nest deeper than <see
/// cref="MaxDepth"/>: it throws an <see cref="InvalidDataException"/> instead. Methods that run for every value are fully optimized
/// from the start, because the game reads its data only once, before the runtime would get round to it.
/// </summary>
internal ref struct WireReader(ReadOnlySpan<byte> data)
{
    private const int MaxDepth = 100;

    private readonly ReadOnlySpan<byte> data = data;
    private int position;
    private int depth;

    // Where the current message ends: at a position, or at the end mark of a group.
    private int limit = data.Length;
    private int group;

    /// <summary>The number in the current key.</summary>
    public int Number { get; private set; }

    public WireType Wire { get; private set; }

    /// <summary>Moves to the next key of the message; false at its end.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public bool Next()
    {
        if (position == limit)
            return group == 0 ? false : throw new InvalidDataException("A group has no end");
        var key = (uint)ReadVarint();
        Number = (int)(key >> 3);
        Wire = (WireType)(key & 7);
        if (Number == 0)
            throw new InvalidDataException("A key has no number");
        if (Wire != WireType.EndGroup)
            return true;
        return Number == group ? false : throw new InvalidDataException($"Group {group} ends with {Number}");
    }

    /// <summary>Enters the message at the current key. Pass the result to <see cref="Leave"/> at its end.</summary>
    public Outer Enter()
    {
        var outer = new Outer(limit, group);
        if (++depth > MaxDepth)
            throw new InvalidDataException("Messages are nested too deep");
        if (Wire == WireType.StartGroup)
        {
            group = Number;
            return outer;
        }
        limit = ReadLength() + position;
        group = 0;
        return outer;
    }

    public void Leave(Outer outer)
    {
        depth--;
        limit = outer.Limit;
        group = outer.Group;
    }

    public int ReadInt()
    {
        Expect(WireType.Varint);
        return (int)ReadVarint();
    }

    public bool ReadBool()
    {
        Expect(WireType.Varint);
        return ReadVarint() != 0;
    }

    public long ReadLong()
    {
        if (Wire == WireType.Varint)
            return (long)ReadVarint();
        Expect(WireType.Fixed64);
        return BinaryPrimitives.ReadInt64LittleEndian(Take(8));
    }

    public float ReadFloat()
    {
        Expect(WireType.Fixed32);
        return BinaryPrimitives.ReadSingleLittleEndian(Take(4));
    }

    public string ReadText() => Encoding.UTF8.GetString(Take(ReadLength()));

    public byte[] ReadBytes() => Take(ReadLength()).ToArray();

    public void Skip()
    {
        switch (Wire)
        {
            case WireType.Varint:
                ReadVarint();
                break;
            case WireType.Fixed64:
                Take(8);
                break;
            case WireType.Length:
                Take(ReadLength());
                break;
            case WireType.StartGroup:
                var outer = Enter();
                while (Next())
                    Skip();
                Leave(outer);
                break;
            case WireType.Fixed32:
                Take(4);
                break;
            default:
                throw new InvalidDataException($"There is no wire type {(int)Wire}");
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private ulong ReadVarint()
    {
        ulong value = 0;
        for (var shift = 0; shift < 70; shift += 7)
        {
            if (position == limit)
                throw new InvalidDataException("The data ends within a number");
            var part = data[position++];
            value |= (ulong)(part & 0x7f) << shift;
            if (part < 0x80)
                return value;
        }
        throw new InvalidDataException("A number is too long");
    }

    private int ReadLength()
    {
        Expect(WireType.Length);
        var length = ReadVarint();
        return length <= (ulong)(limit - position) ? (int)length : throw new InvalidDataException("The data ends within a value");
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        if (count > limit - position)
            throw new InvalidDataException("The data ends within a value");
        position += count;
        return data.Slice(position - count, count);
    }

    private readonly void Expect(WireType wire)
    {
        if (Wire != wire)
            throw new InvalidDataException($"Field {Number} has wire type {(int)Wire}, not {(int)wire}");
    }

    public readonly record struct Outer(int Limit, int Group);
}
