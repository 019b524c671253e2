/*
 * Turns a JSON tree into compact bytes and back. Write lets a Packer walk the tree into a buffer
 * while it gathers texts in Local, then sends that table ahead of the buffer; Read loads the table
 * first and gives it to an Unpacker, which rebuilds the nodes recursively. Both sides must agree
 * on the tag bits and on the shared table, since a text there is known only by its place. Numbers
 * can lose precision or range on the way.
 */
using System.Text;

namespace QXMondraPlugin;

/// <summary>
/// A tree in few bytes: a table of all texts, and then the nodes, each after a byte that tells its kind. Writer and reader may share
/// another table, whose texts need not be sent.
/// </summary>
public static class SimpleMyJsonBinary
{
    /// <summary>
    /// The top two bits of a tag give the kind, and Kinds is the mask for them. The lower six bits
    /// mean something else for each kind.
    /// </summary>
    private const int Array = 0x00, Object = 0x40, Number = 0x80, Text = 0xC0, Kinds = 0xC0;
    /// <summary>
    /// Short marks a count held in the tag itself for arrays and objects, a float for numbers, and
    /// a place in a table for texts. Public then selects the shared table instead of the local one.
    /// </summary>
    private const int Short = 0x20, Public = 0x10;
    private const int Null = 0x88, False = 0x90, True = 0x98, Negative = 0x04, Float = 0xA3;

    /// <param name="stream">Takes the bytes.</param>
    /// <param name="node">The root.</param>
    /// <param name="pubdict">The shared table.</param>
    /// <param name="riseDictByKey">Keys that are not in the shared table are added to it.</param>
    /// <param name="riseDictByString">The same for texts.</param>
    public static void Write(Stream stream, JsonNode node, List<string>? pubdict = null, bool riseDictByKey = false, bool riseDictByString = false)
    {
        // The table must come first in the stream but is complete only after the whole tree was
        // walked, so the nodes wait in memory.
        using var packed = new MemoryStream();
        var packer = new Packer(packed, pubdict ?? [], riseDictByKey, riseDictByString);
        packer.Pack(node);
        WriteStrDict(stream, packer.Local);
        packed.WriteTo(stream);
    }

    /// <exception cref="InvalidDataException">The bytes are no whole tree, or refer to a text that is not there.</exception>
    public static JsonNode Read(Stream stream, IReadOnlyList<string>? pubdict = null)
    {
        var reader = new BinaryReader(stream, Encoding.UTF8, true);
        try
        {
            return new Unpacker(reader, ReadStrDict(reader), pubdict ?? []).Unpack(0);
        }
        catch (EndOfStreamException e)
        {
            throw new InvalidDataException("The bytes end too early", e);
        }
    }

    private static void WriteStrDict(Stream stream, List<string> texts)
    {
        WriteLength(stream, texts.Count);
        foreach (var text in texts)
        {
            var bytes = Encoding.UTF8.GetBytes(text);
            WriteLength(stream, bytes.Length);
            stream.Write(bytes);
        }
    }

    private static List<string> ReadStrDict(BinaryReader reader)
    {
        var texts = new List<string>();
        for (var left = ReadLength(reader); left > 0; left--)
            texts.Add(ReadText(reader, ReadLength(reader)));
        return texts;
    }

    private static void WriteLength(Stream stream, int length)
    {
        if (length >= 0xF0000)
            throw new ArgumentException("More texts, or a longer one, than this form knows");
        // The high byte comes first here, unlike in PackBytes. 300 becomes 0x81 0x2C, and
        // ReadLength gets (1 << 8) | 0x2C = 300 back. The limits keep the first byte below 0xC0
        // for two bytes and below 0xE0 for three, which is how the reader tells the forms apart.
        if (length >= 0x1F00)
            stream.Write([(byte)(0xC0 | length >> 16), (byte)(length >> 8), (byte)length]);
        else if (length >= 0x80)
            stream.Write([(byte)(0x80 | length >> 8), (byte)length]);
        else
            stream.WriteByte((byte)length);
    }

    private static int ReadLength(BinaryReader reader) => reader.ReadByte() switch
    {
        < 0x80 and var length => length,
        < 0xC0 and var first => (first & 0x3F) << 8 | reader.ReadByte(),
        < 0xE0 and var first => (first & 0x1F) << 16 | reader.ReadByte() << 8 | reader.ReadByte(),
        _ => throw new InvalidDataException("The length is not supported"),
    };

    private static string ReadText(BinaryReader reader, int length)
    {
        // ReadBytes returns fewer bytes at the end of the stream instead of throwing, so the
        // length has to be checked.
        var bytes = reader.ReadBytes(length);
        return bytes.Length == length ? Encoding.UTF8.GetString(bytes) : throw new EndOfStreamException();
    }

    private sealed class Packer(Stream output, List<string> shared, bool sharesKeys, bool sharesTexts)
    {
        public List<string> Local { get; } = [];

        public void Pack(JsonNode node)
        {
            switch (node)
            {
                case JsonNodeArray:
                    PackCount(Array, node.AsList().Count);
                    node.AsList().ForEach(Pack);
                    break;
                case JsonNodeObject:
                    PackCount(Object, node.AsDict().Count);
                    // All keys go before all values, and the reader pairs them by position; Keys
                    // and Values must therefore run in the same order.
                    foreach (var key in node.AsDict().Keys)
                        PackText(key, sharesKeys);
                    foreach (var value in node.AsDict().Values)
                        Pack(value);
                    break;
                case JsonNodeValueNumber number:
                    PackNumber(number);
                    break;
                default:
                    PackText(node.AsString() ?? "", sharesTexts);
                    break;
            }
        }

        private void PackNumber(JsonNodeValueNumber node)
        {
            if (node.IsNull || node.IsBool)
            {
                output.WriteByte((byte)(node.IsNull ? Null : node.AsBool() ? True : False));
                return;
            }
            var value = node.AsDouble();
            // The written form decides, not the value: 2.0 goes out as a float and 2 as a whole
            // number. A float has 32 bits, so a double may lose digits.
            if (node.AsString().AsSpan().IndexOfAny(".eE") >= 0)
            {
                output.WriteByte(Float);
                output.Write(BitConverter.GetBytes((float)value));
                return;
            }
            // Values beyond the int range are clamped: 3000000000 becomes 2147483647. The long
            // matters for int.MinValue, whose absolute value does not fit an int.
            var whole = (long)Math.Clamp(value, int.MinValue, int.MaxValue);
            PackBytes(whole < 0 ? Number | Negative : Number, -1, (uint)Math.Abs(whole));
        }

        private void PackText(string text, bool shares)
        {
            // Texts of no or one character stand right after the tag, without a table entry. One
            // character takes at most three bytes in UTF-8, so the length fits the low bits.
            if (text.Length < 2)
            {
                var bytes = Encoding.UTF8.GetBytes(text);
                output.WriteByte((byte)(Text | bytes.Length));
                output.Write(bytes);
                return;
            }
            // This adds to the caller's own list, and the lookup below then finds the text there.
            // A reader needs the list as it is after writing, with its order unchanged.
            if (shares && !shared.Contains(text))
                shared.Add(text);
            if (shared.IndexOf(text) is >= 0 and var place)
            {
                PackBytes(Text | Short | Public, 0, (uint)place);
                return;
            }
            if (!Local.Contains(text))
                Local.Add(text);
            PackBytes(Text | Short, 0, (uint)Local.IndexOf(text));
        }

        private void PackCount(int kind, int count)
        {
            if (count < Short)
                output.WriteByte((byte)(kind | Short | count));
            else
                PackBytes(kind, -1, (uint)count);
        }

        /// <summary>As few bytes as the value needs; the first one also tells how many, less or more by an offset.</summary>
        private void PackBytes(int tag, int offset, uint value)
        {
            // The low byte goes first. With offset -1 the count 300 of an array becomes 0x01 0x2C
            // 0x01; with offset 0 the place 5 in the local table becomes 0xE1 0x05.
            var count = value <= 0xFF ? 1 : value <= 0xFFFF ? 2 : value <= 0xFFFFFF ? 3 : 4;
            output.WriteByte((byte)(tag | count + offset));
            output.Write(BitConverter.GetBytes(value).AsSpan(0, count));
        }
    }

    private sealed class Unpacker(BinaryReader reader, List<string> local, IReadOnlyList<string> shared)
    {
        public JsonNode Unpack(int depth)
        {
            // Bounds the recursion, so that deeply nested input ends in an exception and not in a
            // stack overflow.
            if (depth > SimpleMyJson.Deepest)
                throw new InvalidDataException("The tree is too deep");
            var tag = reader.ReadByte();
            switch (tag & Kinds)
            {
                case Array:
                    var array = new JsonNodeArray();
                    // The list grows as nodes arrive and is not sized by the count, so a count
                    // that is too high runs into the end of the stream.
                    for (var left = UnpackCount(tag); left > 0; left--)
                        array.AsList().Add(Unpack(depth + 1));
                    return array;
                case Object:
                    var keys = new List<string>();
                    for (var left = UnpackCount(tag); left > 0; left--)
                        keys.Add(UnpackText(reader.ReadByte()));
                    var node = new JsonNodeObject();
                    foreach (var key in keys)
                        if (!node.AsDict().TryAdd(key, Unpack(depth + 1)))
                            throw new InvalidDataException("A key stands twice in an object");
                    return node;
                case Number:
                    return UnpackNumber(tag);
                default:
                    return new JsonNodeValueString(UnpackText(tag));
            }
        }

        private uint UnpackCount(int tag) => (tag & Short) != 0 ? (uint)(tag & 0x1F) : UnpackBytes((tag & 0x1F) + 1);

        private JsonNodeValueNumber UnpackNumber(int tag)
        {
            // The bit 0x10 marks a truth value, with 0x08 for true; 0x08 alone is null. This must
            // be settled before the low bits are read as a size.
            if ((tag & 0x10) != 0)
                return new JsonNodeValueNumber((tag & 0x08) != 0);
            if ((tag & 0x08) != 0)
                return new JsonNodeValueNumber();
            var bytes = UnpackBytes((tag & 3) + 1);
            var value = (tag & Short) != 0 ? BitConverter.UInt32BitsToSingle(bytes) : (double)bytes;
            return new JsonNodeValueNumber((tag & Negative) != 0 ? -value : value);
        }

        private string UnpackText(int tag)
        {
            if ((tag & Short) == 0)
                return ReadText(reader, tag & 0xF);
            var table = (tag & Public) != 0 ? shared : local;
            var place = UnpackBytes(tag & 0xF);
            return place < table.Count ? table[(int)place] : throw new InvalidDataException("There is no such text");
        }

        private uint UnpackBytes(int count)
        {
            // Damaged tags can ask for up to 32 bytes, but a uint holds four. A count of 0 reads
            // nothing and gives 0.
            if (count > 4)
                throw new InvalidDataException($"A number of {count} bytes");
            uint value = 0;
            for (var i = 0; i < count; i++)
                value |= (uint)reader.ReadByte() << 8 * i;
            return value;
        }
    }
}
