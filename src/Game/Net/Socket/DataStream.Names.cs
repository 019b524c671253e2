namespace QXNet;

/// <summary>Second names of the same operations; the features' messages are written with either.</summary>
public sealed partial class DataStream
{
    public void WriteUByte(byte value) => WriteByte(value);

    public void WriteSInt16(short value) => WriteInt16(value);

    public void WriteSInt32(int value) => WriteInt32(value);

    public void WriteSInt64(long value) => WriteInt64(value);

    public byte ReadUByte() => ReadByte();

    public short ReadSInt16() => ReadInt16();

    public int ReadSInt32() => ReadInt32();

    public long ReadSInt64() => ReadInt64();
}
