using System.Numerics;

namespace Shopvane.Tests;

public class TextTests : EngineTest
{
    // Without fonts, every letter is 0.6 wide.
    [Theory]
    [InlineData("one two six", 4.3f, "one two|six")]
    [InlineData("one two six", 2f, "one|two|six")]
    [InlineData("on twosix", 2.5f, "on|twos|ix")]
    [InlineData("a\nbc d", 0f, "a|bc d")]
    [InlineData("超市农场", 1.3f, "超市|农场")]
    [InlineData("“超市”。农场", 3.1f, "“超市”。|农场")]
    [InlineData("“超市”。", 2.5f, "“超|市”。")]
    [InlineData("大超市“农场”", 2.5f, "大超市|“农场”")]
    [InlineData("冷たいコーヒー", 3.1f, "冷たい|コーヒー")]
    [InlineData("ちょっと待って", 3.1f, "ちょっと|待って")]
    [InlineData("はい「どうぞ」", 1.9f, "はい|「どう|ぞ」")]
    [InlineData("はい「コーヒー」", 3.7f, "はい|「コーヒー」")]
    [InlineData("超市（VIP）", 3.1f, "超市|（VIP）")]
    [InlineData("새 이웃이에요", 3.1f, "새|이웃이에요")]
    [InlineData("[FF0000]red[-] a", 0f, "red a")]
    [InlineData("one two six", 4.9f, "one two…", 1)]
    [InlineData("one, two six", 2.5f, "one…", 1)]
    public void TextWrapsToItsWidthAndEveryLineStartsAtTheLeftEdge(string text, float width, string lines, int most = 0)
    {
        var layout = new TextLayout();
        layout.Set(Font.Default, text, width, most, TextAlign.Left);
        var rows = layout.Letters.GroupBy(l => l.Y).ToList();
        Assert.Equal(lines, string.Join('|', rows.Select(r => string.Concat(r.Select(l => char.ConvertFromUtf32(l.Letter))).Trim())));
        Assert.All(rows, r => Assert.Equal(0f, r.First().X, 4));
        Assert.Equal(rows.Count, layout.LineCount);
    }

    /// <summary>The vertices of an unchanged text are reused, so each kind of change must be noticed.</summary>
    [Fact]
    public void ChangingALabelOrItsCameraUpdatesTheDrawnText()
    {
        new SceneObject("Camera").Add<Camera>();
        var root = new SceneObject("UI");
        root.Add<UIRoot>();
        var label = new SceneObject("Label", root) { LocalScale = new Vector3(20f) }.Add<Label>();
        label.Text = "12 coins";
        Action[] changes =
        [
            () => label.Text = "113 coins", () => label.color = new Color(0.9f, 0.6f, 0.3f), () => label.Owner.LocalPosition = new Vector3(9f, 4f, 0f),
            () => label.Owner.LocalScale = new Vector3(20f, 30f, 1f), () => (label.outline, label.outlineWidth) = (Color.Black, 0.2f),
            () => Camera.All[0].shade = new Color(0.5f, 0.5f, 0.5f), () => Camera.All[0].effect = new ColorEffect(1f, 0f, Color.Clear),
        ];
        var before = Shown();
        foreach (var change in changes)
        {
            change();
            var after = Shown();
            Assert.NotEqual(before, after);
            var text = label.Text;
            label.Text = "";
            Frames();
            label.Text = text;
            Assert.Equal(after, Shown());
            before = after;
        }

        Vertex[] Shown()
        {
            Frames(3);
            return SceneDrawing.List.Vertices.ToArray();
        }
    }
}
