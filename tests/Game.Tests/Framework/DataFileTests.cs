/*
 * Checks that the game's record files can be written, read back and refused when damaged. Round
 * trips use RecordClass, which lists the record types and their members: Fill makes a record with
 * a value in every member, and AssertSame compares it member by member with what was read. Other
 * tests feed the reader bytes made by hand, mostly through Entry, to pin down how it treats odd
 * but readable input. Damage must end in an InvalidDataException.
 */
namespace Shopvane.FrameworkTests;

public class DataFileTests : GameTest
{
    [Theory]
    [InlineData("0B 0A 01 53 13 8B 07 12 01 35 8C 07 14 0C")]
    [InlineData("0A 0B 0A 01 53 12 06 8A 07 03 12 01 35")]
    public void NestedMessagesAreReadAsGroupsOrLengthPrefixed(string bytes)
    {
        // Both ways of wrapping the same record must give the same result.
        var setting = Assert.IsType<ProtoSetting>(Read(Bytes(bytes))["S"]);
        Assert.Equal("5", setting.stringValue);
    }

    [Fact]
    public void EveryRecordFieldSurvivesWritingAndReading()
    {
        var records = RecordClass.Records.ToDictionary(type => type.Type.Name, type => (ProtoData)Fill(type, 0));
        var file = Write(records);

        var read = Read(file);

        // A fixed count, so that a record type that drops out of the list is noticed. It has to
        // change when a type is added or removed.
        Assert.Equal(47, read.Count);
        Assert.Equal(records.Keys, read.Keys);
        foreach (var (name, record) in records)
            AssertSame(record, read[name]);
    }

    [Fact]
    public void RewritingTheGamesDataFileGivesIdenticalBytes()
    {
        var file = File.ReadAllBytes(Path.Combine(Assets.FindFolder(), "ProtoDB", "ProtoDB.bytes"));
        // Identical bytes demand that the order of the records and the form of every field
        // survive, not just their values.
        Assert.Equal(file, Write(new(Read(file))));
    }

    [Fact]
    public void RecordsOfUnknownTypeAreLeftOutWhenWriting()
    {
        var records = Read(Entry(250, Bytes("48 05")));
        // An unknown tag still gives a record, but of the plain base class. The writer has no tag
        // for it and leaves it out, so only "coin" remains.
        Assert.Equal(typeof(ProtoData), records["S"].GetType());
        Assert.Equal(["coin"], Read(Write(new(records) { ["coin"] = new ProtoInventoryItem() })).Keys);
    }

    // Each case stands for the record "S"; the fields are those of the record's own message.
    [Theory]
    [InlineData(122, "10 01 10 02 18 07 10 03", "xcoords", "3")] // a later run of a list replaces the first
    [InlineData(110, "48 05 48 06", "levelUnlock", "6")]
    [InlineData(110, "48 FF FF FF FF FF FF FF FF FF 01", "levelUnlock", "-1")]
    [InlineData(110, "F3 06 48 05 F4 06", "levelUnlock", "0")] // items skip their own number
    [InlineData(202, "60 05 D3 0C 78 04 D4 0C 80 01 03", "levelUnlock|marketPriority|maxInstances", "0|4|3")] // decorations take it for a fresh start
    [InlineData(204, "60 05 15 00 00 80 3F 78 04", "levelUnlock|growthTimeSeconds|marketPriority", "5|0|4")] // a mill survives an unfit value
    public void RepeatedAndUnexpectedFieldsFollowEachRecordTypesRules(int tag, string fields, string members, string values)
    {
        var record = Read(Entry(tag, Bytes(fields)))["S"];
        var type = RecordClass.Of(record.GetType());
        Assert.Equal(tag, type.Tag);
        // Attributes take only constants, so several members and values are joined by "|", and
        // lists by commas.
        Assert.Equal(values, string.Join("|", members.Split('|').Select(name => type.Find(name)!.Get(record) switch
        {
            int[] list => string.Join(",", list),
            var value => value?.ToString(),
        })));
    }

    [Fact]
    public void LootDropKeepsItsSubclassWhenWrittenAndRead()
    {
        var file = Write(new() { ["L"] = new ProtoLootTable { fixedDrops = [new ProtoRandomLootInfo { item = "coin", dropRate = 0.25f }] } });
        var drop = Assert.IsType<ProtoRandomLootInfo>(((ProtoLootTable)Read(file)["L"]).fixedDrops[0]);
        // The array's element type is the base class, so only the file can tell the subclass. 0.25
        // has an exact float value and can be compared directly.
        Assert.Equal(("coin", 0.25f), (drop.item, drop.GetDropRate()));
    }

    [Theory]
    [InlineData("0A 0B 0A 01 53 12 06 8A 07 03 12 01")] // cut short
    [InlineData("0A FF FF FF FF 07 0A 01 53")] // a length beyond the file
    [InlineData("0B 0A 01 53 14")] // a group that another one's end closes
    [InlineData("0A 03 0A 01 53 0A 03 0A 01 53")] // the same id twice
    [InlineData("0A 02 12 00")] // no id
    [InlineData("0A 0B 0A 01 53 12 06 8A 07 03 10 01 35")] // a number in place of a text
    public void DamagedDataFilesAreRejected(string bytes) =>
        Assert.Throws<InvalidDataException>(() => Read(Bytes(bytes)));

    [Fact]
    public void ExcessivelyNestedDataIsRejected()
    {
        var start = Bytes("D3 0C");
        // Opens 100,000 groups and closes none. The reader must stop at some depth by itself,
        // since a stack overflow can't be caught and would end the whole test run.
        Assert.Throws<InvalidDataException>(() => Read(Entry(202, [.. Enumerable.Repeat(start, 100_000).SelectMany(b => b)])));
    }

    private static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    private static OrderedDictionary<string, ProtoData> Read(byte[] file) => WQProtoSerializer2.Deserialize(file).datas;

    private static byte[] Write(Dictionary<string, ProtoData> records)
    {
        var stream = new MemoryStream();
        ExportBinSerializerController.WriterProtoDatabase(records, stream);
        return stream.ToArray();
    }

    /// <summary>A file with just the record "S". Everything in it is written as groups.</summary>
    private static byte[] Entry(int tag, byte[] fields)
    {
        // A field key is the number shifted left by 3 plus the wire type, 3 to start a group and 4
        // to end it. It is written as two bytes of 7 bits, low part first: tag 110 gives 883,
        // hence F3 06, and its end is F4 06. This form fits tags from 16 to 2047.
        var (start, end) = (tag << 3 | 3, tag << 3 | 4);
        return [0x0B, 0x0A, 1, (byte)'S', 0x13, (byte)(start | 0x80), (byte)(start >> 7), .. fields, (byte)(end | 0x80), (byte)(end >> 7), 0x14, 0x0C];
    }

    /// <summary>
    /// Nested records are filled in the same way, so this ends only as long as no record type
    /// contains itself.
    /// </summary>
    private static object Fill(RecordClass type, int depth)
    {
        var record = type.Create();
        foreach (var member in type.Members)
            member.Set(record, Sample(member, depth));
        return record;
    }

    private static object? Sample(RecordMember member, int depth)
    {
        var number = member.Number;
        switch (member.Kind)
        {
            case MemberKind.Enum:
                return Enum.ToObject(member.Type, 1);
            case MemberKind.Record:
                return Fill(member.Nested!, depth + 1);
            case MemberKind.Records:
                // Made with the exact element type, because an object[] could not be assigned to a
                // member that is an array of records.
                var list = Array.CreateInstance(member.Nested!.Type, 2);
                list.SetValue(Fill(member.Nested, depth + 1), 0);
                list.SetValue(Fill(member.Nested, depth + 1), 1);
                return list;
        }
        // Values depend on the member's number, so two mixed-up fields show: number 9 gives -9 as
        // an int and 2.25 as a float. The lists and maps add edge cases such as empty texts, a key
        // that occurs twice and a null value.
        return member.Kind switch
        {
            MemberKind.Text => "text " + number,
            MemberKind.Int => -number,
            MemberKind.Long => long.MaxValue - number,
            MemberKind.Bool => true,
            MemberKind.Float => number / 4f,
            MemberKind.Bytes => new byte[] { 1, 2, 255 },
            MemberKind.Texts => new[] { "a", "", "ü" },
            MemberKind.Ints => new[] { 3, -1, 0 },
            MemberKind.Pairs => new KeyValuePair<string, int>[] { new("coin", 5), new("coin", -6) },
            MemberKind.IntMap => new Dictionary<string, int> { ["coin"] = 5, ["key"] = 0 },
            MemberKind.TextMap => new Dictionary<string, string> { ["a"] = "b", ["c"] = "", ["d"] = null! },
            _ => new Dictionary<string, byte[]> { ["a"] = [7], ["c"] = [] },
        };
    }

    private static void AssertSame(object expected, object? actual)
    {
        // Comes first because the members are looked up by the expected type. A missing record
        // fails here too, before any member is read.
        Assert.Equal(expected.GetType(), actual?.GetType());
        foreach (var member in RecordClass.Of(expected.GetType()).Members)
        {
            var (before, after) = (member.Get(expected), member.Get(actual!));
            if (member.Kind == MemberKind.Record)
                AssertSame(before!, after);
            else if (member.Kind == MemberKind.Records)
                Assert.All(((object[])before!).Zip((object[])after!), pair => AssertSame(pair.First, pair.Second));
            else
                Assert.Equal(before, after);
        }
    }
}
