/*
 * Pins down a lenient JSON reader, its path lookup, its text styles and its binary form. Parsing
 * accepts text that is cut off or lacks punctuation but throws FormatException for content it
 * cannot interpret. The binary tests write a parsed tree, rewind the stream and compare the text
 * of what is read back, so they depend on the parser and the writer as well.
 */
using QXMondraPlugin;

namespace Shopvane.NotYetUsedTests;

public sealed class SimpleMyJsonTests
{
    [Theory]
    [InlineData("  [1, 2]", "[1,2]")]
    [InlineData("{\"a\" 1}", "{\"a\":1}")]
    [InlineData("{\"a\"}", "{}")]
    [InlineData("{\"a}", "{}")]
    [InlineData("[1,\n2]", "[1,2]")]
    [InlineData("[1,2,", "[1,2]")]
    [InlineData("{\"a\":{\"b\":[true,null,-1.5e3", "{\"a\":{\"b\":[true,null,-1500]}}")]
    [InlineData("[\"a\\nb\",\"\\u0041\",\"x\\\\\\\"y\",\"\\u4\"]", "[\"anb\",\"A\",\"x\\\\\\\"y\",\"\\\\u4\"]")]
    [InlineData("[0.1,100000000000000000000,0.00001]", "[0.1,1E+20,1E-05]")]
    [InlineData(" \n", null)]
    public void MalformedJsonIsReadAsFarAsPossible(string text, string? expected) => Assert.Equal(expected, SimpleMyJson.Parse(text)?.ToString());

    /// <summary>
    /// Unknown words, repeated keys and invalid hexadecimal digits are errors. The message must not
    /// quote the input, which the row with "secret" checks.
    /// </summary>
    [Theory]
    [InlineData("[true\r]")]
    [InlineData("[secret]")]
    [InlineData("{\"a\":1,\"a\":2}")]
    [InlineData("[\"\\uwxyz\"]")]
    public void InvalidJsonFailsWithoutRevealingItsText(string text) =>
        Assert.DoesNotContain("secret", Assert.Throws<FormatException>(() => SimpleMyJson.Parse(text)).Message);

    /// <summary>
    /// Unlimited recursion over a million brackets would overflow the stack, which .NET cannot
    /// catch, so the depth has to be refused with an ordinary exception.
    /// </summary>
    [Fact]
    public void ExcessivelyNestedJsonIsRejected() => Assert.Throws<FormatException>(static () => SimpleMyJson.Parse(new string('[', 1_000_000)));

    [Fact]
    public void ValuesCanBeReadByPath()
    {
        var root = SimpleMyJson.Parse("""{"data":{"list":[1,2,{"name":"apple"}]},"a":{"b.c":true}}""")!;
        Assert.Equal("apple", root.Get("data.list[2].name", ""));
        // A key that contains a dot needs brackets and quotes, or the dot would split it into two
        // steps.
        Assert.True(root.Get("""a["b.c"]""", false));
        Assert.Equal(7, root.Get("data.list[5]", 7));
        // The default covers missing values only: index 5 of three entries gives 7, but a value of
        // another type throws.
        Assert.Throws<InvalidOperationException>(() => root.Get("""a["b.c"]""", 7));
        Assert.Equal("""Array("data"=>Array("list"=>Array(1,2,Array("name"=>"apple"))),"a"=>Array("b.c"=>true))""", root.Write(new JsonStyle(IsPhp: true)));
        Assert.Equal("{\n\"b.c\":true\n}", root.Get("a")!.Write(new JsonStyle(HasLines: true)));
    }

    [Theory]
    [InlineData("{}", "0060")]
    [InlineData("[]", "0020")]
    [InlineData("{\"id\":5}", "01026964" + "61E1008005")]
    [InlineData("[-1,300,1.5,true,null,\"a\"]", "00" + "26" + "8401" + "812C01" + "A30000C03F" + "98" + "88" + "C161")]
    [InlineData("[-2147483648]", "00" + "21" + "8700000080")]
    public void TheBinaryFormHasTheExpectedBytesAndReadsBack(string json, string bytes)
    {
        using var stream = new MemoryStream();
        SimpleMyJsonBinary.Write(stream, SimpleMyJson.Parse(json)!);
        Assert.Equal(bytes, Convert.ToHexString(stream.ToArray()));
        stream.Position = 0;
        Assert.Equal(json, SimpleMyJsonBinary.Read(stream).ToString());
    }

    [Fact]
    public void LargeTreesSurviveTheBinaryFormWithAndWithoutASharedKeyTable()
    {
        var json = $"[{string.Join(',', Enumerable.Range(0, 9000).Select(static i => $"{{\"key{i}\":\"{new string('x', i % 9)}\"}}"))}]";
        var shared = new List<string> { "key7" };
        foreach (var table in (List<string>?[])[null, shared])
        {
            using var stream = new MemoryStream();
            // With a shared table, writing adds the missing keys to it, so the reader must be
            // given the same list afterwards.
            SimpleMyJsonBinary.Write(stream, SimpleMyJson.Parse(json)!, table, riseDictByKey: table is not null);
            stream.Position = 0;
            Assert.Equal(json, SimpleMyJsonBinary.Read(stream, table).ToString());
        }
        // "key7" was there from the start and must not be added twice: 1 + 8999 = 9000.
        Assert.Equal(9000, shared.Count);
    }

    /// <summary>
    /// Whatever the damage, the caller sees InvalidDataException and not an error from the stream
    /// or from an index.
    /// </summary>
    [Theory]
    [InlineData("E0")]
    [InlineData("0021")]
    [InlineData("00E100")]
    [InlineData("0003FFFFFFFF")]
    [InlineData("000102")]
    public void DamagedBinaryJsonIsRejected(string bytes) =>
        Assert.Throws<InvalidDataException>(() => SimpleMyJsonBinary.Read(new MemoryStream(Convert.FromHexString(bytes))));
}
