using System.Buffers.Binary;
using System.Text;

namespace Shopvane;

/// <summary>Writes the Protocol Buffers form of the data file, with nested messages as groups.</summary>
internal sealed class WireWriter(Stream stream)
{
    public void Group(int number, Action content)
    {
        Key(number, WireType.StartGroup);
        content();
        Key(number, WireType.EndGroup);
    }

    public void Int(int number, int value)
    {
        Key(number, WireType.Varint);
        Varint((ulong)value);
    }

    public void Long(int number, long value)
    {
        Key(number, WireType.Fixed64);
        Span<byte> bytes = stackalloc byte[8];
        BinaryPrimitives.WriteInt64LittleEndian(bytes, value);
        stream.Write(bytes);
    }

    public void Float(int number, float value)
    {
        Key(number, WireType.Fixed32);
        Span<byte> bytes = stackalloc byte[4];
        BinaryPrimitives.WriteSingleLittleEndian(bytes, value);
        stream.Write(bytes);
    }

    /// <summary>Writes nothing for null.</summary>
    public void Text(int number, string? value) => Bytes(number, value == null ? null : Encoding.UTF8.GetBytes(value));

    public void Bytes(int number, byte[]? value)
    {
        if (value == null)
            return;
        Key(number, WireType.Length);
        Varint((ulong)value.Length);
        stream.Write(value);
    }

    private void Key(int number, WireType wire) => Varint((ulong)number << 3 | (ulong)wire);

    private void Varint(ulong value)
    {
        for (; value >= 0x80; value >>= 7)
            stream.WriteByte((byte)(value | 0x80));
        stream.WriteByte((byte)value);
    }
}
