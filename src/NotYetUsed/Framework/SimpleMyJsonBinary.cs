/*
 * Stores a JSON tree as bytes and rebuilds it. Write lets a Packer turn the nodes into bytes,
 * which gathers the local table on the way, and then puts that table before them; Read takes the
 * table first and hands it to an Unpacker. Texts of two or more characters are stored as places in
 * the shared or the local table, so the reader needs a shared table with the same texts at the
 * same places. Packer and Unpacker walk the tree in the same order, and any change to one needs
 * its match in the other.
 */
using System.Text;

namespace QXMondraPlugin;

/// <summary>
/// Writes a tree in few bytes: a table of all texts, and then the nodes, each after a byte that tells its kind. Writer and reader may
/// share another table, whose texts needn't be sent.
/// </summary>
public static class SimpleMyJsonBinary
{
    /// <summary>
    /// The top two bits of a tag tell the kind, and Kinds masks them out. The other six depend on
    /// the kind.
    /// </summary>
    private const int Array = 0x00, Object = 0x40, Number = 0x80, Text = 0xC0, Kinds = 0xC0;
    /// <summary>
    /// The same bit has several meanings: Short marks a count held in the tag, a float, or a text
    /// that stands in a table. Public and Bool share a bit too, so the kind must be tested first.
    /// </summary>
    private const int Short = 0x20, Public = 0x10, Bool = 0x10, Null = 0x08, Negative = 0x04;

    /// <param name="stream">Gets the bytes.</param>
    /// <param name="node">The root of the tree.</param>
    /// <param name="pubdict">The shared table.</param>
    /// <param name="riseDictByKey">Whether to add keys to the shared table that it doesn't have yet.</param>
    /// <param name="riseDictByString">Whether to do the same with texts.</param>
    public static void Write(Stream stream, JsonNode node, List<string>? pubdict = null, bool riseDictByKey = false, bool riseDictByString = false)
    {
        // The nodes are held back here because the local table must precede them, yet is complete
        // only once all are packed.
        using var packed = new MemoryStream();
        var localdict = new List<string>();
        PackJson(packed, node, pubdict ?? [], localdict, riseDictByKey, riseDictByString);
        WriteStrDict(stream, localdict);
        packed.WriteTo(stream);
    }

    /// <exception cref="InvalidDataException">The bytes are no whole tree, or refer to a text that is missing.</exception>
    public static JsonNode Read(Stream stream, IReadOnlyList<string>? pubdict = null)
    {
        try
        {
            // ReadStrDict runs before UnPackJson, as it is an argument of it, which matches the
            // order of the bytes.
            return UnPackJson(stream, pubdict ?? [], ReadStrDict(stream));
        }
        catch (EndOfStreamException e)
        {
            throw new InvalidDataException("The bytes end too early", e);
        }
    }

    /// <summary>Writes a single node. Texts that neither table has yet are added to the local one.</summary>
    public static void PackJson(
        Stream stream, JsonNode node, List<string> pubdict, List<string> localdict, bool riseDictByKey = false, bool riseDictByString = false) =>
        new Packer(stream, pubdict, localdict, riseDictByKey, riseDictByString).Pack(node);

    public static JsonNode UnPackJson(Stream stream, IReadOnlyList<string> pubdict, IReadOnlyList<string> localdict) =>
        new Unpacker(new BinaryReader(stream, Encoding.UTF8, leaveOpen: true), localdict, pubdict).Unpack(0);

    /// <summary>
    /// The count comes first, then each text as its length in bytes and its UTF-8 bytes. A table
    /// with only "ab" gives 01 02 61 62.
    /// </summary>
    public static void WriteStrDict(Stream stream, List<string> texts)
    {
        WriteLength(stream, texts.Count);
        foreach (var text in texts)
        {
            var bytes = Encoding.UTF8.GetBytes(text);
            WriteLength(stream, bytes.Length);
            stream.Write(bytes);
        }
    }

    public static List<string> ReadStrDict(Stream stream)
    {
        var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        var texts = new List<string>();
        for (var left = ReadLength(reader); left > 0; left--)
            texts.Add(ReadText(reader, ReadLength(reader)));
        return texts;
    }

    /// <param name="keylength">Number of bytes of the text, or of its place in a table.</param>
    public static byte MakeStringTag(bool inDict, bool isPubDict, int keylength) =>
        (byte)(Text | (inDict ? Short : 0) | (isPubDict ? Public : 0) | keylength);

    /// <param name="isNull">Whether the value is null or, for a truth value, whether it is true.</param>
    /// <param name="datalength">Number of bytes of a whole number.</param>
    public static byte MakeNumberTag(bool isFloat, bool isBool, bool isNull, bool isNeg, int datalength) =>
        (byte)(Number | (isFloat ? Short | 3 : isBool || isNull ? 0 : datalength - 1) | (isBool ? Bool : 0) | (isNull ? Null : 0) | (isNeg ? Negative : 0));

    /// <param name="bytelen">Number of bytes of the count, if that doesn't fit into the tag.</param>
    public static byte MakeArrayTag(int arraycount, int bytelen) => (byte)(Array | (arraycount < Short ? Short | arraycount : bytelen - 1));

    /// <summary>
    /// Array is 0, so the object bit can simply be added. Three entries give 0x63, with the count
    /// in the tag; 300 entries give 0x41, with the count in the two bytes that follow.
    /// </summary>
    public static byte MakeObjectTag(int arraycount, int bytelen) => (byte)(Object | MakeArrayTag(arraycount, bytelen));

    /// <summary>
    /// The first byte tells how many follow: below 0x80 none, from 0x80 one, from 0xC0 two, with
    /// the high byte first. 300 is 0x12C and becomes 81 2C, from which ReadLength gets 0x01
    /// &lt;&lt; 8 | 0x2C.
    /// </summary>
    private static void WriteLength(Stream stream, int length)
    {
        if (length >= 0xF0000)
            throw new ArgumentException("More texts, or a longer one, than this form knows");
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
        // ReadBytes returns fewer bytes at the end of the stream instead of throwing, hence the
        // check of the length.
        var bytes = reader.ReadBytes(length);
        return bytes.Length == length ? Encoding.UTF8.GetString(bytes) : throw new EndOfStreamException();
    }

    private sealed class Packer(Stream output, List<string> shared, List<string> local, bool sharesKeys, bool sharesTexts)
    {
        public void Pack(JsonNode node)
        {
            switch (node)
            {
                case JsonNodeArray:
                    PackCount(MakeArrayTag, node.AsList().Count);
                    node.AsList().ForEach(Pack);
                    break;
                case JsonNodeObject:
                    PackCount(MakeObjectTag, node.AsDict().Count);
                    // All keys come before the first value. The reader pairs them by position, so
                    // both loops must go through the entries in the same order.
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
                // For a truth value the null bit carries the value itself: true gives 0x98 and
                // false 0x90. No bytes follow the tag.
                output.WriteByte(MakeNumberTag(isFloat: false, node.IsBool, node.IsNull || node.AsBool(), isNeg: false, 0));
                return;
            }
            var value = node.AsDouble();
            // The written form of the number decides, not its value: with a point or an exponent
            // it becomes a float of four bytes, and so keeps only single precision. The float
            // holds its own sign, so the tag's sign bit stays clear.
            if (node.AsString().AsSpan().IndexOfAny(".eE") >= 0)
            {
                output.WriteByte(MakeNumberTag(isFloat: true, isBool: false, isNull: false, isNeg: false, 0));
                output.Write(BitConverter.GetBytes((float)value));
                return;
            }
            // Whole numbers beyond the range of int become its nearest end. Using long lets
            // Math.Abs take int.MinValue without overflow. -300 gives the tag 0x85, for negative
            // and two bytes, and then 2C 01.
            var whole = (long)Math.Clamp(value, int.MinValue, int.MaxValue);
            var magnitude = (uint)Math.Abs(whole);
            output.WriteByte(MakeNumberTag(isFloat: false, isBool: false, isNull: false, whole < 0, LengthOf(magnitude)));
            PackBytes(magnitude);
        }

        private void PackText(string text, bool shares)
        {
            // A text of at most one character takes no more than three bytes in UTF-8, so it
            // stands right after its tag, with its length in the low bits: "a" gives C1 61.
            if (text.Length < 2)
            {
                var bytes = Encoding.UTF8.GetBytes(text);
                output.WriteByte(MakeStringTag(inDict: false, isPubDict: false, bytes.Length));
                output.Write(bytes);
                return;
            }
            if (shares && !shared.Contains(text))
                shared.Add(text);
            // The shared table is searched even if nothing may be added to it, and goes before the
            // local one. Place 5 gives F1 05 if shared and E1 05 if local.
            var place = shared.IndexOf(text);
            var isShared = place >= 0;
            if (!isShared)
                place = local.IndexOf(text);
            if (place < 0)
            {
                place = local.Count;
                local.Add(text);
            }
            output.WriteByte(MakeStringTag(inDict: true, isShared, LengthOf((uint)place)));
            PackBytes((uint)place);
        }

        private void PackCount(Func<int, int, byte> makeTag, int count)
        {
            output.WriteByte(makeTag(count, LengthOf((uint)count)));
            // Must agree with MakeArrayTag, which puts counts below Short into the tag itself. An
            // array of 40 gives 00 28.
            if (count >= Short)
                PackBytes((uint)count);
        }

        private void PackBytes(uint value) => output.Write(BitConverter.GetBytes(value).AsSpan(0, LengthOf(value)));

        /// <summary>
        /// Zero still takes one byte, as tags of numbers and counts hold the length less one.
        /// </summary>
        private static int LengthOf(uint value) => value <= 0xFF ? 1 : value <= 0xFFFF ? 2 : value <= 0xFFFFFF ? 3 : 4;
    }

    private sealed class Unpacker(BinaryReader reader, IReadOnlyList<string> local, IReadOnlyList<string> shared)
    {
        public JsonNode Unpack(int depth)
        {
            // The root has depth 0. The limit keeps deeply nested bytes from using up the stack.
            if (depth > SimpleMyJson.Deepest)
                throw new InvalidDataException("The tree is too deep");
            var tag = reader.ReadByte();
            switch (tag & Kinds)
            {
                case Array:
                    var array = new JsonNodeArray();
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

        /// <summary>
        /// The low five bits are either the count or the number of its bytes less one; UnpackBytes
        /// refuses more than four.
        /// </summary>
        private uint UnpackCount(int tag) => (tag & Short) != 0 ? (uint)(tag & 0x1F) : UnpackBytes((tag & 0x1F) + 1);

        private JsonNodeValueNumber UnpackNumber(int tag)
        {
            // Tested before the null bit, which means "true" here.
            if ((tag & Bool) != 0)
                return new JsonNodeValueNumber((tag & Null) != 0);
            if ((tag & Null) != 0)
                return new JsonNodeValueNumber();
            var bytes = UnpackBytes((tag & 3) + 1);
            // The cast makes both branches double, so that a whole number of four bytes stays
            // exact.
            var value = (tag & Short) != 0 ? BitConverter.UInt32BitsToSingle(bytes) : (double)bytes;
            return new JsonNodeValueNumber((tag & Negative) != 0 ? -value : value);
        }

        private string UnpackText(int tag)
        {
            if ((tag & Short) == 0)
                return ReadText(reader, tag & 0xF);
            var table = (tag & Public) != 0 ? shared : local;
            var place = UnpackBytes(tag & 0xF);
            // The place is checked while still unsigned, so the cast to int can't turn it
            // negative.
            return place < table.Count ? table[(int)place] : throw new InvalidDataException("There is no such text");
        }

        private uint UnpackBytes(int count)
        {
            if (count > 4)
                throw new InvalidDataException($"A number of {count} bytes");
            // Puts the lowest byte first, as PackBytes writes it on a little-endian machine: 2C 01
            // gives 0x2C | 0x01 << 8, which is 300.
            uint value = 0;
            for (var i = 0; i < count; i++)
                value |= (uint)reader.ReadByte() << 8 * i;
            return value;
        }
    }
}
