/*
 * Checks how GameProtoDatabase builds the table of records from the packed data files, numbered
 * event files and downloaded files. Put writes a packed file and opens the folder, Load adds the
 * component that reads everything, and the results are looked up through the static
 * WQProtoDatabase. Downloaded paths must be in WQAssetManager's list before Load, as the files are
 * read there and then.
 */
namespace Shopvane.FrameworkTests;

public sealed class DatabaseTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public DatabaseTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
    }

    public void Dispose()
    {
        App.Shutdown();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void EventFilesOverrideRecordsAndAreReadUntilANumberIsMissing()
    {
        Put("ProtoDB", ("a", new ProtoInventoryItem { levelUnlock = 1 }), ("b", new ProtoSetting { stringValue = "0.5" }));
        Put("Event001", ("c", new ProtoInventoryItem()), ("a", new ProtoInventoryItem { levelUnlock = 2 }));
        // There is no Event002, so reading stops before this file and "d" never appears.
        Put("Event003", ("d", new ProtoInventoryItem()));
        Load();

        // The event file replaces "a" but leaves it in its old place, although "c" comes first in
        // that file.
        Assert.Equal(["a", "b", "c"], WQProtoDatabase.datas!.Keys);
        Assert.Equal(("a", 2), (WQProtoDatabase.GetDataByTypeAndId<IProtoItem>("a") as ProtoInventoryItem) is { } item ? (item.id, item.levelUnlock) : default);
        // "b" exists, but as a setting: a record of another type counts as not found.
        Assert.Null(WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>("b"));
        Assert.Null(WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(null));
        Assert.Equal(0.5f, (float)WQProtoDatabase.GetSetting("b"));
        Assert.Equal(0, (int)WQProtoDatabase.GetSetting("missing"));
    }

    [Fact]
    public void ADamagedDataFileIsSkippedAndTheOthersAreRead()
    {
        Put("ProtoDB", ("a", new ProtoInventoryItem()));
        Put("Event001", ("b", new ProtoInventoryItem()));
        Put("Event002", ("c", new ProtoInventoryItem()));
        var broken = Path.Combine(folder, "ProtoDB", "Event001.bytes");
        // Without its last 3 bytes the file can't be read. Unlike a missing number, a damaged file
        // doesn't end the search, so Event002 still counts.
        File.WriteAllBytes(broken, File.ReadAllBytes(broken)[..^3]);
        WQAssetManager.DownloadedProtoDBPaths.Add(broken);
        Load();

        Assert.Equal(["a", "c"], WQProtoDatabase.datas!.Keys);
    }

    [Fact]
    public void DownloadedFilesTakeThePlaceOfThePackedOnes()
    {
        Put("ProtoDB", ("a", new ProtoInventoryItem { levelUnlock = 2 }));
        var downloaded = Path.Combine(folder, "data");
        // Downloaded data files are scrambled, while the packed ones are plain.
        File.WriteAllBytes(downloaded, BlobScramble.doEncrypt(File.ReadAllBytes(Path.Combine(folder, "ProtoDB", "ProtoDB.bytes"))));
        // Overwrites the packed file after it was copied. "b" must not appear, as the download
        // replaces the whole file and isn't merged with it.
        Put("ProtoDB", ("a", new ProtoInventoryItem()), ("b", new ProtoInventoryItem()));
        WQAssetManager.DownloadedProtoDBPaths.Add(downloaded);
        Load();

        Assert.Equal(("a", 2), (Assert.Single(WQProtoDatabase.datas!).Key, WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>("a")!.levelUnlock));
    }

    [Fact]
    public void PackedFilesAreUsedWhereADownloadedOneIsMissing()
    {
        Put("Event", ("b", new ProtoInventoryItem { levelUnlock = 2 }));
        var sound = Path.Combine(folder, "event");
        File.WriteAllBytes(sound, BlobScramble.doEncrypt(File.ReadAllBytes(Path.Combine(folder, "ProtoDB", "Event.bytes"))));
        Put("ProtoDB", ("a", new ProtoInventoryItem()), ("b", new ProtoInventoryItem()));
        // The first path has no file, so "a" comes from the packed data. The second is still read
        // and raises the level of "b" from 0 to 2.
        WQAssetManager.DownloadedProtoDBPaths.AddRange([Path.Combine(folder, "missing"), sound]);
        Load();

        Assert.Equal(["a", "b"], WQProtoDatabase.datas!.Keys);
        Assert.Equal(2, WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>("b")!.levelUnlock);
    }

    [Fact]
    public void LevelsAreFoundByXpOrNumberAndRecordsWithTheirVariants()
    {
        Put("ProtoDB",
            ("3", new ProtoLevel { level = 1 }),
            ("2", new ProtoLevel { level = 2, xpRequirement = 100 }),
            ("1", new ProtoLevel { level = 3, xpRequirement = 300 }),
            ("X@b", new ProtoArtSwap()), ("X", new ProtoArtSwap()), ("X@a", new ProtoArtSwap()), ("Xa", new ProtoArtSwap()));
        Load();

        // Level 3 needs 300 XP, so 299 still means level 2, and exactly 300 is enough. By number,
        // 0 finds nothing and 9 gives the highest level there is.
        Assert.Equal(2, WQProtoDatabase.GetProtoLevelForXp(299)!.level);
        Assert.Equal(3, WQProtoDatabase.GetProtoLevelForXp(300)!.level);
        Assert.Null(WQProtoDatabase.GetProtoLevelForLevel(0));
        Assert.Equal(3, WQProtoDatabase.GetProtoLevelForLevel(9)!.level);
        // A variant is the id followed by "@", so "Xa" isn't one. The plain record comes first and
        // the variants are sorted, whatever their order in the file.
        Assert.Equal(["X", "X@a", "X@b"], WQProtoDatabase.GetTopLevelMultiscopeEntries<ProtoArtSwap>("X").Select(r => r.id));
    }

    private static void Load() => new SceneObject("Data").Add<GameProtoDatabase>();

    private void Put(string name, params (string Id, ProtoData Record)[] records)
    {
        var file = Path.Combine(folder, "ProtoDB", name + ".bytes");
        // File.Create needs the folder to exist, and overwrites a file of the same name, so a test
        // may put one twice.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using (var stream = File.Create(file))
            ExportBinSerializerController.WriterProtoDatabase(records.Select(r => KeyValuePair.Create(r.Id, r.Record)), stream);
        // The stream is closed by now, so the folder is opened with the finished file in it.
        Assets.Open(folder);
    }
}
