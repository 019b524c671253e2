/*
 * Checks the way from game records to editable texts and back. CrackSerializer walks a record into
 * a list of named members, ProtoOverride.Create puts these into the fields of a class with the
 * same names, and the other Create methods turn such texts into pairs, tables, lists and enums
 * again. Two small classes at the end receive the texts. Dictionaries written as XML are checked
 * as well.
 */
using System.Text;
using System.Xml.Serialization;

namespace Shopvane.Tests;

public sealed class OverrideTests
{
    [Fact]
    public void ARecordBecomesTextsAndComesBack()
    {
        var zone = ProtoOverride.Create<ZoneTexts>(CrackSerializer.Proto2MemberEntryList(new ProtoMapZone
        {
            id = "farm", tilesX = 20, content = new() { ["3,4"] = Zip.Compress("Grüße"u8) },
        }));
        var workshop = ProtoOverride.Create<WorkshopTexts>(CrackSerializer.Proto2MemberEntryList(new ProtoWorkshop
        {
            id = "bakery", purchaseCosts = [new("coin", 500), new("key", 2)],
        }));

        // The comma separates key and value, so the one inside the key "3,4" is written as a star
        // and turned back on reading. The packed bytes appear as readable text and are packed
        // again on the way back.
        Assert.Equal(("farm", 20, "<3*4,Grüße>"), (zone.id, zone.tilesX, zone.content));
        var (place, packed) = Assert.Single(ProtoOverride.CreateDic_String_Bytes(zone.content));
        Assert.Equal(("3,4", "Grüße"), (place, Encoding.UTF8.GetString(Zip.Decompress(packed))));
        // Costs that the record does not set come out as an empty text.
        Assert.Equal(("<coin,500><key,2>", ""), (workshop.purchaseCosts, workshop.upgradeCosts));
        Assert.Equal([new("coin", 500), new("key", 2)], ProtoOverride.CreatePairArray(workshop.purchaseCosts));
    }

    [Fact]
    public void WhatStandsInARecordIsWalkedWithItsPlaces()
    {
        var quest = new ProtoQuest { id = "q", tasks = [new("first", "q"), new("second", "q")] };

        var tasks = CrackSerializer.Proto2MemberEntryList(quest)!.Single(entry => entry.mName == "tasks").mSubEntryList!;

        // Each element of a list carries its place in its name, and its own members hang below it.
        Assert.Equal(["tasks[0]", "tasks[1]"], tasks.Select(task => task.mName));
        Assert.Equal("second", tasks[1].mSubEntryList!.Single(entry => entry.mName == "id").mValue);
    }

    [Fact]
    public void PairsAndTablesComeBackFromTheirTexts()
    {
        // The empty piece between the two closing marks still counts and becomes a default pair,
        // so the places of the others are kept.
        Assert.Equal([new("gold", 5), default, new("silver", 12)], ProtoOverride.CreatePairArray("<gold,5>><silver,12>"));
        // Only the first comma separates, so the value may contain more of them.
        Assert.Equal("a,b", ProtoOverride.CreateDic<string, string>("<x,a,b>")["x"]);
        Assert.Empty(ProtoOverride.CreateDic<string, int>(""));
        // An entry without a comma is refused rather than skipped, while names of enums are
        // matched regardless of case.
        Assert.Throws<ArgumentException>(() => ProtoOverride.CreatePairArray("<gold>"));
        Assert.Equal(HeroType.Hero, ProtoOverride.CreateEnum<HeroType>("hero"));
    }

    /// <summary>
    /// Whatever follows the last "&gt;" is ignored: " &lt;1&gt; &lt;2&gt;&lt;3" gives 1 and 2.
    /// Without any closing mark the result is null, not an empty list.
    /// </summary>
    [Theory]
    [InlineData("<1><2><3>", new[] { 1, 2, 3 })]
    [InlineData(" <1> <2><3", new[] { 1, 2 })]
    [InlineData("<1", null)]
    [InlineData("", null)]
    public void AListEndsWithItsLastClosingMark(string text, int[]? numbers) => Assert.Equal(numbers, ProtoOverride.CreateIntArrayWithString(text));

    [Fact]
    public void ADictionaryIsWrittenAsXmlAndReadBack()
    {
        // An array puts several dictionaries one after another, so each must stop reading at its
        // own end. The empty one in the middle would show a reader that runs on into the next.
        var serializer = new XmlSerializer(typeof(SerializableDictionary<string, bool>[]));
        var text = new StringWriter();
        serializer.Serialize(text, (SerializableDictionary<string, bool>[])[new() { ["a <b>"] = true, ["c"] = false }, new(), new() { ["d"] = true }]);

        var read = (SerializableDictionary<string, bool>[])serializer.Deserialize(new StringReader(text.ToString()))!;

        Assert.Equal([["a <b>", "c"], [], ["d"]], read.Select(dictionary => dictionary.Keys.ToArray()));
        Assert.True(read[0]["a <b>"]);
    }

    private sealed class ZoneTexts : ProtoOverride
    {
        public string id = "", content = "";
        public int tilesX = -1;

        /// <summary>
        /// Create alone fills the fields, and the tests look at nothing else, so there is nothing
        /// to do here.
        /// </summary>
        public override void Override() { }
    }

    private sealed class WorkshopTexts : ProtoOverride
    {
        public string id = "", purchaseCosts = "", upgradeCosts = "";

        public override void Override() { }
    }
}
