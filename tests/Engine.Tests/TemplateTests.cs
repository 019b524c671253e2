/*
 * Writes XML templates to a temporary folder, loads them through Assets and checks the objects,
 * references and errors that result. Put writes one template and opens the folder again, so a test
 * puts all its templates in place before it loads one. TemplateDoor and TemplatePrice supply
 * fields of many kinds to fill. Mistakes in a template are not thrown but logged, which is why the
 * tests look at Errors.
 */
using System.Numerics;

namespace Shopvane.Tests;

public sealed class TemplateTests : EngineTest
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void TemplateLoadsObjectsFieldsRecordsAndReferences()
    {
        Put("shop", """
            <Object name="Shop" layer="UI">
              <TemplateDoor width="12" title="Main" handle="#Frame/Handle" opened="#:TemplateDoor.OnOpened(cat)" corners="1 2|3 4">
                <prices><Price item="coin" count="3" shownAt="#Frame"/><Price item="key"/></prices>
              </TemplateDoor>
              <Object name="Frame" at="5 -6" scale="2 3" active="false"><Object name="Handle" turn="90"/></Object>
            </Object>
            """);

        // The file is shop.xml, so upper and lower case don't matter. The checks use an instance,
        // whose references must lead to its own children and not to those of the loaded template.
        var copy = EngineObject.Instantiate(Assets.Load<SceneObject>("SHOP")!);

        var door = copy.Get<TemplateDoor>()!;
        var frame = copy.Find("Frame")!;
        Assert.Equal((12, "Main"), (door.width, door.title));
        Assert.Same(frame.Find("Handle"), door.handle);
        Assert.Equal([new Vector2(1, 2), new Vector2(3, 4)], door.corners);
        // The key has no count attribute and keeps the field's default of 0.
        Assert.Equal([("coin", 3), ("key", 0)], door.prices.Select(p => (p.item, p.count)));
        Assert.Same(frame, door.prices[0].shownAt);
        // Two numbers leave z at its default, 0 for a position and 1 for a scale. Frame names no
        // layer and takes UI from its parent.
        Assert.Equal((new Vector3(5, -6, 0), new Vector3(2, 3, 1), Layer.UI, false), (frame.LocalPosition, frame.LocalScale, frame.Layer, frame.Active));
        // The argument written in the template, cat, wins over the one given to Invoke.
        door.opened!.Invoke("dog");
        Assert.Equal("cat", door.log);
        Assert.Empty(Errors);
    }

    [Fact]
    public void DamagedAssetsLoadAsNullAndLogAnError()
    {
        Directory.CreateDirectory(Path.Combine(folder, "fonts"));
        Directory.CreateDirectory(Path.Combine(folder, "art/characters"));
        File.WriteAllText(Path.Combine(folder, "fonts/cut.font"), "0.9");
        File.WriteAllText(Path.Combine(folder, "art/characters/rig.json"), "{\"channels\":");
        Assets.Open(folder);

        Assert.Null(Assets.Load<Font>("cut.font"));
        Assert.Null(Assets.Load<FigureRig>("rig"));
        Assert.Equal(2, Errors.Count);
    }

    [Fact]
    public void IncludedTemplateAcceptsParametersAndOverrides()
    {
        // A Param with a value has a default, and one with sets passes its argument on to a field
        // of an inner object. One with neither is empty unless given: opened then stays null, and
        // Bell is left out because its condition is empty.
        Put("parts/door", """
            <Object>
              <Param name="wide" value="10"/>
              <Param name="title" sets="#Sign.title"/>
              <Param name="done"/>
              <Param name="bell"/>
              <TemplateDoor width="{wide*2+1}" opened="{done}" handle="#Sign"/>
              <Object name="Sign" at="{wide/4} {-wide}"><TemplateDoor title="none"/></Object>
              <Object name="Bell" when="{bell}"/>
            </Object>
            """);
        Put("house", """
            <Object name="House">
              <TemplateDoor/>
              <Object name="Front"><Use template="parts/door" wide="20" title="Open" done="#:TemplateDoor.OnOpened"/></Object>
              <Object name="Back">
                <Use template="parts/door" bell="1"><Set at="#Sign" to="1 1" width="7"><Object name="Light"/></Set></Use>
              </Object>
            </Object>
            """);

        var house = Assets.Load<SceneObject>("house")!;

        var front = house.Find("Front")!;
        var back = house.Find("Back")!;
        // Front passes wide as 20, so the width is 20 * 2 + 1 = 41, and Sign stands at 20 / 4 = 5
        // and -20.
        Assert.Equal(41, front.Get<TemplateDoor>()!.width);
        // A # in an argument means the root of the template that passes it, so the callback leads
        // to the door of House. In parts/door itself, #Sign means the Sign of the same copy.
        Assert.Same(house.Get<TemplateDoor>(), front.Get<TemplateDoor>()!.opened!.target);
        Assert.Same(front.Find("Sign"), front.Get<TemplateDoor>()!.handle);
        Assert.Equal((new Vector3(5, -20, 0), "Open"), (front.Find("Sign")!.LocalPosition, front.Find("Sign")!.Get<TemplateDoor>()!.title));
        Assert.Null(front.Find("Bell"));
        Assert.Null(back.Get<TemplateDoor>()!.opened);
        var sign = back.Find("Sign")!;
        var door = sign.Get<TemplateDoor>()!;
        // Set moves Sign with its to attribute and changes the width of the door on it. Back
        // passes no title, so the one from the template stays.
        Assert.Equal((Vector3.One with { Z = 0 }, 7, "none"), (sign.LocalPosition, door.width, door.title));
        Assert.NotNull(back.Find("Sign/Light"));
        Assert.NotNull(back.Find("Bell"));
        Assert.Empty(Errors);
    }

    [Fact]
    public void TemplatesCanReferToEachOther()
    {
        Put("a", """<Object><TemplateDoor next="b"/></Object>""");
        Put("b", """<Object><TemplateDoor next="a"/></Object>""");

        var a = Assets.Load<TemplateDoor>("a")!;

        // Each template needs the other before it is complete. The way through b must lead back to
        // the same object, not to a second copy or an endless load.
        Assert.Same(a, a.next!.next);
    }

    [Theory]
    [InlineData("<Object>\n<Dor/></Object>", "CB001", 2)]
    [InlineData("<Object><TemplateDoor\nwitdh='3'/></Object>", "CB002", 2)]
    [InlineData("<Object><TemplateDoor width='wide'/></Object>", "CB003", 1)]
    [InlineData("<Object><TemplateDoor handle='#Handle'/></Object>", "CB004", 1)]
    [InlineData("<Object><TemplateDoor handle='#Handle'/><Object name='Handle'/><Object name='Handle'/></Object>", "CB004", 1)]
    [InlineData("<Object><TemplateDoor handle='handles/none'/></Object>", "CB005", 1)]
    [InlineData("<Object><Use template='none'/></Object>", "CB005", 1)]
    [InlineData("<Object><Use template='bad'/></Object>", "CB005", 1)]
    [InlineData("<Object>\n\n<TemplateDoor></Object>", "CB006", 3)]
    [InlineData("<Object><TemplateDoor opened='#:TemplateDoor.Update'/></Object>", "CB008", 1)]
    public void TemplateErrorsAreReportedWithFileAndLine(string xml, string code, int line)
    {
        // Each case is stored as bad.xml, so the one that uses the template bad includes itself
        // and must end with an error instead of endless recursion.
        Put("bad", xml);

        Assets.Load<SceneObject>("bad");

        Assert.Contains(Errors, text => text.Contains($"bad.xml({line}): error {code}: "));
    }

    private void Put(string path, string xml)
    {
        var file = Path.Combine(folder, "templates", path + ".xml");
        // The path may have folders of its own, as parts/door does, and WriteAllText doesn't
        // create them.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, xml);
        Assets.Open(folder);
    }
}
