/*
 * Checks that game records survive an export to text and the import back, and that an edited file
 * changes the loaded records. The constructor opens the assets and loads the database, and the
 * tests then work directly on the shared WQProtoDatabase.datas.
 */
namespace Shopvane.FrameworkTests;

public sealed class OverrideTests : GameTest
{
    private readonly PlayerFolder player = new();

    public OverrideTests()
    {
        Assets.Open(Assets.FindFolder());
        new SceneObject("Records").Add<GameProtoDatabase>();
    }

    public override void Dispose()
    {
        base.Dispose();
        player.Dispose();
    }

    [Fact]
    public void ExportingAndReimportingAllRecordsChangesNothing()
    {
        // Comparing the serialised bytes of the whole database covers every record at once,
        // without naming fields.
        var before = Data();
        foreach (var type in RecordClass.Records)
        {
            CrackSerializer.ExportByClassName(type.Type.Name);
            CrackSerializer.OverrideByClassName(type.Type.Name);
        }
        Assert.True(before.AsSpan().SequenceEqual(Data()));

        static byte[] Data()
        {
            var stream = new MemoryStream();
            ExportBinSerializerController.WriterProtoDatabase(WQProtoDatabase.datas!, stream);
            return stream.ToArray();
        }
    }

    [Fact]
    public void OverrideFileChangesItsRecordsButAFaultyOneChangesNothing()
    {
        // Comma, angle bracket and backslash in the item name show whether the text format escapes
        // them.
        var loot = new ProtoLootTable { id = "odd", fixedDrops = [new() { item = @"a,b>\c" }] };
        WQProtoDatabase.datas![loot.id] = loot;
        // The class name is found regardless of case.
        var file = CrackSerializer.ExportByClassName("protoloottable");
        var text = File.ReadAllText(file);
        // The drops are emptied after the export, so the file still holds one. Importing it under
        // the id "new" must create a record with that drop and leave "odd" empty.
        loot.fixedDrops = [];
        File.WriteAllText(file, text.Replace("<id>odd</id>", "<id>new</id>"));
        CrackSerializer.GameRunCallOverride();

        var drop = Assert.Single(WQProtoDatabase.GetDataByTypeAndId<ProtoLootTable>("new")!.fixedDrops!);
        Assert.Equal((@"a,b>\c", 0), (drop.item, loot.fixedDrops.Length));
        File.WriteAllText(file, text.Replace("<id>odd</id>", "<id>coin</id>"));
        Assert.Throws<FormatException>(() => CrackSerializer.OverrideByClassName("ProtoLootTable"));
        Assert.Empty(loot.fixedDrops);
    }
}
