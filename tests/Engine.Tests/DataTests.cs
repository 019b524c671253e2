using System.IO.Compression;
using System.Text;

namespace Shopvane.Tests;

public sealed class DataTests : EngineTest
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public override void Dispose()
    {
        base.Dispose();
        Prefs.Open(null);
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("""{"b":1,"a":[2.5,true,null,"x\n\"\u4e2d/"]}""", null)]
    [InlineData(""" { "b" : 1 , "a" : [ ] } rest""", """{"b":1,"a":[]}""")]
    [InlineData("""{"a":1,"b":2,"a":3}""", """{"a":3,"b":2}""")]
    [InlineData("[1E+20,1e3,-0.5,123456789012345678901]", "[1E+20,1000,-0.5,1.23456789012346E+20]")]
    [InlineData("""["\/\q\u00e9é"]""", """["/\u00e9\u00e9"]""")]
    [InlineData("[nope,undefined]", "[null,null]")]
    [InlineData("""{"a":{"b":1""", "null")]
    [InlineData("""["cut""", "null")]
    [InlineData("", "null")]
    public void JsonReaderToleratesSloppyInputAndWriterNormalizesIt(string text, string? written) =>
        Assert.Equal(written ?? text, Json.Write(Json.Read(text)));

    [Fact]
    public void ErrorsFromTheLastFiveRunsAreKeptInLogFiles()
    {
        using var player = new PlayerFolder();
        for (var start = 0; start < 7; start++)
        {
            using var log = new LogFile();
            Log.Info("all is well");
            Log.Error($"broken {start}");
            Now.Advance(60);
        }
        var files = Directory.GetFiles(LogFile.Folder).Order().ToArray();
        Assert.Equal(5, files.Length);
        Assert.EndsWith("Error: broken 6", File.ReadAllText(files[^1]).TrimEnd());
        Assert.DoesNotContain("all is well", File.ReadAllText(files[^1]));
    }

    [Fact]
    public void JsonWritesNumbersInTheFormatOfSavedGames() => Assert.Equal(
        """[0.1,2,0.333333333333333,3.333333E-05,255,-9223372036854775808,18446744073709551615,1.50,"Loop","x",null]""",
        Json.Write(new object[] { 0.1f, 2f, 1.0 / 3.0, 1f / 30000f, (byte)255, long.MinValue, ulong.MaxValue, 1.50m, ClipWrap.Loop, 'x', double.NaN }));

    [Theory]
    [InlineData("https://shop.example/help?a=1", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("shop.example", false)]
    [InlineData(null, false)]
    public void OnlyWebPagesAreOpened(string? address, bool isPage)
    {
        var opened = new List<string>();
        UrlOpener.OpenWith = opened.Add;
        Assert.Equal(isPage, UrlOpener.Show(address));
        UrlOpener.OpenWith = null;
        Assert.Equal(isPage ? [address!] : [], opened);
    }

    [Fact]
    public void OnlyOneGameAtATimeCanClaimAFolder()
    {
        using (Paths.Claim(folder))
            Assert.Null(Paths.Claim(folder));
        using var next = Paths.Claim(folder);
        Assert.NotNull(next);
    }

    [Fact]
    public void AFileThatWasReadInAdvanceIsReadAgainIfItHasChanged()
    {
        var file = Path.Combine(folder, "text");
        foreach (var text in new[] { "old", "new" })
        {
            AtomicFile.Write(file, Encoding.UTF8.GetBytes(text));
            Assert.Equal(text, AtomicFile.ReadText(file));
            AtomicFile.ReadAhead(file);
        }
        AtomicFile.Delete(file);
        Assert.Null(AtomicFile.ReadText(file));
        AtomicFile.LookAhead(file);
        AtomicFile.Write(file, "newest"u8);
        Assert.Equal("newest", AtomicFile.ReadText(file));
    }

    [Fact]
    public void SettingsFileThatCannotBeReadIsNotOverwritten()
    {
        var file = Path.Combine(folder, "busy");
        File.WriteAllText(file, """{"n":7}""");
        using (File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None))
            Prefs.Open(file);

        Prefs.SetInt("other", 1);
        Prefs.Flush();

        Prefs.Open(file);
        Assert.Equal(7, Prefs.GetInt("n"));
    }

    [Fact]
    public void TheStartDoesNotWaitForASlowDiskToCopySecretsOrToWriteNewOnes()
    {
        var file = Path.Combine(folder, "secrets.json");
        File.WriteAllText(file, "{\"key\":\"old\"}");
        var (own, waits) = (Environment.CurrentManagedThreadId, 0);
        AtomicFile.Probe = () => waits += Environment.CurrentManagedThreadId == own ? 1 : 0;
        Secrets.Open(file);
        Secrets.SetSoon("key", "new");
        AtomicFile.Probe = null;
        Assert.Equal(0, waits);
        Assert.Contains("old", File.ReadAllText(file + ".backup"));
        Assert.Contains("new", File.ReadAllText(file));
        Secrets.Open(null);
    }

    [Fact]
    public void SettingsThatTheDiskRefusesToLookUpAreNotOverwritten()
    {
        var writes = 0;
        AtomicFile.Probe = () => writes++;
        // No disk looks up a name of this length, and File.Exists is false for it.
        Prefs.Open(Path.Combine(folder, new string('n', 300)));
        Prefs.SetInt("n", 1);
        Prefs.Flush();
        AtomicFile.Probe = null;
        Assert.Equal(0, writes);
        Assert.Single(Errors);
        Errors.Clear();
    }

    [Fact]
    public void SecretsThatBelongToAnotherUserDoNotCountAsMissing()
    {
        // The system denies access to a folder that is read as a file, even to root.
        var file = Directory.CreateDirectory(Path.Combine(folder, "secrets.json")).FullName;
        Assert.Throws<UnauthorizedAccessException>(() => Secrets.Open(file));
    }

    [Fact]
    public void SettingsAndSecretsAreWrittenOnceTheDiskHasRoomAgain()
    {
        string[] files = [Path.Combine(folder, "settings.json"), Path.Combine(folder, "secrets.json")];
        Prefs.Open(files[0]);
        Secrets.Open(files[1]);
        AtomicFile.Probe = static () => throw new IOException("The disk is full");
        try
        {
            Prefs.SetString("visits", "1");
            Prefs.Save();
            Secrets.Set("visits", "1");
            Frames();
        }
        finally
        {
            AtomicFile.Probe = null;
        }
        Assert.Equal(2, Errors.Count);
        Errors.Clear();
        Assert.All(files, static file => Assert.False(File.Exists(file)));
        Now.Advance(2);
        Frames();
        Assert.All(files, static file => Assert.Equal("""{"visits":"1"}""", File.ReadAllText(file)));
    }

    /// <summary>Virus scanners and backups do this with new files. On Windows, a file can't be replaced or deleted meanwhile.</summary>
    [Fact]
    public async Task AFileIsReplacedAndDeletedThoughAnotherProgramReadsItForAMoment()
    {
        var file = Path.Combine(folder, "save");
        AtomicFile.Write(file, "old"u8);
        await WhileItIsRead(() => AtomicFile.Write(file, "new"u8));
        Assert.Equal("new", File.ReadAllText(file));
        await WhileItIsRead(() => AtomicFile.Delete(file));
        Assert.False(File.Exists(file));

        async Task WhileItIsRead(Action change)
        {
            var reader = File.OpenRead(file);
            var closing = Task.Run(async () =>
            {
                await Task.Delay(100);
                await reader.DisposeAsync();
            });
            change();
            await closing;
        }
    }

    [Fact]
    public void TwoStartsAtOnceCanLeaveTheSameFile()
    {
        var file = Path.Combine(folder, "opened-link");
        var links = Enumerable.Range(0, 200).Select(static number => $"link {number}").ToList();
        Parallel.ForEach(links, link => AtomicFile.WriteShared(file, Encoding.UTF8.GetBytes(link)));
        Assert.Contains(File.ReadAllText(file), links);
        Assert.Equal([file], Directory.GetFiles(folder));
    }

    [Fact]
    public void DamagedSettingsFileIsSetAsideAndTheBackupIsUsed()
    {
        var file = Path.Combine(folder, "settings.json");
        File.WriteAllText(file, """{"name":"Ann"}""");
        Prefs.Open(file);
        File.WriteAllText(file, "{\"na");
        Prefs.Open(file);
        Assert.Equal("Ann", Prefs.GetString("name"));
        Assert.Equal("{\"na", File.ReadAllText(file + ".damaged"));
        Prefs.SetInt("visits", 1);
        Prefs.Flush();
        Prefs.Open(file);
        Assert.Equal(("Ann", 1), (Prefs.GetString("name"), Prefs.GetInt("visits")));
    }

    [Fact]
    public void LoadingADamagedBundleClosesItsFile()
    {
        var file = Path.Combine(folder, "bundle");
        using (var archive = ZipFile.Open(file, ZipArchiveMode.Create))
            archive.CreateEntry("a.txt");
        var bytes = File.ReadAllBytes(file);
        bytes[bytes.AsSpan().IndexOf("PK\u0001\u0002"u8)] = 0;
        File.WriteAllBytes(file, bytes);

        Assert.Null(AssetBundle.Load(file, isForScenes: false));

        File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None).Dispose();
    }

    [Fact]
    public void TooDeeplyNestedJsonIsRejectedWithoutCrashing() =>
        Assert.Null(Json.Read(string.Concat(Enumerable.Repeat("[", 1_000_000))));

    [Fact]
    public void StepwiseJsonWritingMatchesWriteAndFailsIfDataChanges()
    {
        var map = new OrderedMap { ["a"] = new List<object?> { new OrderedMap { ["b"] = 1L }, 2L }, ["c"] = new OrderedMap() };
        var writer = new JsonWriter(map, new StringBuilder());
        var steps = 0;
        while (writer.Step())
            steps++;
        Assert.Equal((3, Json.Write(map)), (steps, writer.Builder.ToString()));

        var disturbed = new JsonWriter(map, new StringBuilder());
        disturbed.Step();
        map["d"] = 1L;
        Assert.Throws<InvalidOperationException>(() =>
        {
            while (disturbed.Step()) { }
        });
    }

    [Fact]
    public void DecompressingTruncatedOrOversizedDataFails()
    {
        var bytes = new byte[5000];
        Random.Shared.NextBytes(bytes);
        var packed = Zip.Compress(bytes);

        Assert.Equal(bytes, Zip.Decompress(packed));
        foreach (var cut in (int[])[1, 4, 5, 2000])
            Assert.Throws<InvalidDataException>(() => Zip.Decompress(packed[..^cut]));
        Assert.Throws<InvalidDataException>(() => Zip.Decompress(packed, 4999));
    }

    [Fact]
    public void PreferencesAreWrittenAfterADelayOnSaveAndOnShutdown()
    {
        var file = Path.Combine(folder, "prefs");
        Prefs.Open(file);
        Prefs.SetInt("n", 7);
        Prefs.SetFloat("f", 0.1);
        Frames();
        Assert.False(File.Exists(file));
        Frames(3, 0.5f);
        Assert.Equal("""{"n":7,"f":0.1}""", File.ReadAllText(file));

        Prefs.SetString("s", "中");
        Prefs.Save();
        Frames();
        Prefs.DeleteKey("n");
        Prefs.Open(file);
        Assert.Equal((7, 0.1, "中", 3), (Prefs.GetInt("n"), Prefs.GetFloat("f"), Prefs.GetString("s"), Prefs.GetInt("none", 3)));

        Prefs.DeleteKey("n");
        App.Shutdown();
        Prefs.Open(file);
        Assert.False(Prefs.HasKey("n"));
    }
}
