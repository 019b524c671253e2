namespace Shopvane.Tests;

public class TextTests : EngineTest
{
    // Without fonts every letter is 0.6 wide.
    [Theory]
    [InlineData("one two six", 4.3f, "one two|six")]
    [InlineData("one two six", 2f, "one|two|six")]
    [InlineData("on twosix", 2.5f, "on|twos|ix")]
    [InlineData("a\nbc d", 0f, "a|bc d")]
    [InlineData("超市农场", 1.3f, "超市|农场")]
    [InlineData("[FF0000]red[-] a", 0f, "red a")]
    public void TextBreaksBetweenWordsAndEveryLineStartsAtItsSide(string text, float width, string lines)
    {
        var layout = new TextLayout();
        layout.Set(Font.Default, text, width, 0, TextAlign.Left);
        var rows = layout.Letters.GroupBy(l => l.Y).ToList();
        Assert.Equal(lines, string.Join('|', rows.Select(r => string.Concat(r.Select(l => char.ConvertFromUtf32(l.Letter))).Trim())));
        Assert.All(rows, r => Assert.Equal(0f, r.First().X, 4));
        Assert.Equal(rows.Count, layout.LineCount);
    }
}
