using System.Diagnostics;
using System.Text;
using K4os.Compression.LZ4;

namespace Shopvane.FrameworkTests;

/// <summary>Runs the real content build on a folder that holds only what the case needs.</summary>
public sealed class ContentBuildTests : IDisposable
{
    private const string Square = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 6"><rect width="10" height="6" fill="#FF0000"/></svg>""";

    private const string DamagedRecords = """
        <Records>
          <Thing id="a"/>
          <ProtoInventoryItem id="b" colour="red"/>
          <ProtoInventoryItem id="c" levelUnlock="many"/>
          <ProtoInventoryItem id="c"/>
          <ProtoInventoryItem id="d" source1="nowhere"/>
          <ProtoInventoryItem id="e" purchaseCosts="c 2, gold 1"/>
          <ProtoInventoryItem id="f" icon="lost"/>
          <ProtoInventoryItem id="g" visibleExpression="isRich('you') &gt; 1"/>
          <ProtoInventoryItem id="h" levelUnlock="-1"/>
          <ProtoSound id="i"/>
          <ProtoSound id="j" soundFiles="lost"/>
          <ProtoDecoration id="k" prefab="farm/lost"/>
          <ProtoInventoryBundle id="l" items="c 1, c 2"/>
          <ProtoQuest id="m"><onStartActions actionType="Dance"/></ProtoQuest>
          <ProtoMotd id="n" prefab="LostCard"/>
          <ProtoCustomMidLevelDialog id="o" customTitle="LostTitle"/>
          <ProtoQuest id="p"><tasks type="Crafting" param="c"/></ProtoQuest>
          <ProtoQuest id="q"><tasks type="Crafting" param="sea"/></ProtoQuest>
        </Records>
        """;

    private const string DamagedTable = """
        fine={0}个|{0} pieces|{0}個|{0}개
        short=三个|three pieces
        empty={0}个|{0} pieces|{0}個|{1}개
        """;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    private static readonly (string Path, string Text, string Error)[] DamagedFiles =
    [
        ("art/kit/cut.svg", "<svg viewBox='0 0 1 1'>\n<rect></svg>", "cut.svg(2): error CB006"),
        ("art/kit/sizeless.svg", "<svg/>", "sizeless.svg(1): error CB006"),
        ("art/kit/bad.webp", "no picture", "bad.webp(1): error CB010"),
        ("art/kit/pictures.xml", "<Pictures>\n<Picture name='lost'/></Pictures>", "pictures.xml(2): error CB010"),
        ("sounds/bad.ogg", "no sound", "bad.ogg(1): error CB011"),
        ("sounds/cut.ogg", "OggS, and then the disk was full", "cut.ogg(1): error CB011"),
        ("fonts/bad.ttf", "no font", "bad.ttf(1): error CB012"),
        ("config/bad.xml", "<a>\n\n<b></a>", "config/bad.xml(3): error CB006"),
        ("text/list.en.json", "[]", "list.en.json(1): error CB012"),
        ("text/bad.json", "{\n1", "bad.json(2): error CB006"),
        ("text/language-table.txt", DamagedTable, "language-table.txt(2): error CB012: 'short' needs"),
        ("text/language-table.txt", DamagedTable, "language-table.txt(3): error CB012: 'empty' needs"),
    ];

    private static readonly (string Path, string Text, string Error)[] DamagedData =
    [
        ("data/items.xml", DamagedRecords, "items.xml(2): error CB020: There is no record class Thing"),
        ("data/items.xml", DamagedRecords, "items.xml(3): error CB020: ProtoInventoryItem has no member colour"),
        ("data/items.xml", DamagedRecords, "items.xml(4): error CB020: 'many' is no Int32"),
        ("data/items.xml", DamagedRecords, "items.xml(5): error CB020: There is already a record 'c'"),
        ("data/items.xml", DamagedRecords, "items.xml(6): error CB020: source1 names 'nowhere'"),
        ("data/items.xml", DamagedRecords, "items.xml(7): error CB020: purchaseCosts names 'gold'"),
        ("data/items.xml", DamagedRecords, "items.xml(8): error CB020: icon names 'lost'"),
        ("data/items.xml", DamagedRecords, "items.xml(9): error CB020: There is no function isRich"),
        ("data/items.xml", DamagedRecords, "items.xml(10): error CB020: levelUnlock can't be -1"),
        ("data/items.xml", DamagedRecords, "items.xml(11): error CB020: soundFiles is missing"),
        ("data/items.xml", DamagedRecords, "items.xml(12): error CB020: soundFiles names 'lost'"),
        ("data/items.xml", DamagedRecords, "items.xml(13): error CB020: prefab names 'farm/lost'"),
        ("data/items.xml", DamagedRecords, "items.xml(14): error CB020: c is there already"),
        ("data/items.xml", DamagedRecords, "items.xml(15): error CB020: actionType names 'Dance'"),
        ("data/items.xml", DamagedRecords, "items.xml(16): error CB020: prefab names 'LostCard'"),
        ("data/items.xml", DamagedRecords, "items.xml(17): error CB020: customTitle names 'LostTitle'"),
        ("data/items.xml", DamagedRecords, "items.xml(19): error CB020: param names 'sea', which is no record"),
        ("config/prizes.xml", "<Prizes>\n<Prize items='c,5|sea,1'/></Prizes>", "prizes.xml(2): error CB020: items names 'sea', which is no record"),
        ("config/wheel.xml", "<Prizes><Prize itemId='c'/>\n<Prize itemId='sea'/></Prizes>", "wheel.xml(2): error CB020: itemId names 'sea'"),
        ("config/games.xml", "<Games><Game icon='box'/>\n<Game icon='lost'/></Games>", "games.xml(2): error CB020: icon names 'lost', which is no picture"),
        ("config/trees.xml", "<Trees><Tree price='8'/>\n<Tree price='9o'/></Trees>", "trees.xml(2): error CB020: price names '9o', which is no number"),
        ("config/faces.xml", "<Faces><Face id='1' a=''/><Face id='2' a=''/>\n<Face id='3'/></Faces>", "faces.xml(2): error CB020: a is missing"),
        ("config/cars.xml", "<Cars><Car id='1'/><Car id='2'/>\n<Car id='2'/></Cars>", "cars.xml(2): error CB020: there is already a row 2"),
        ("config/days.json", """{"days":[{"gift1":"c","count":1},""" + "\n" + """{"gift1":"sea","count":1}]}""", "days.json(2): error CB020: gift names 'sea'"),
        // Missing texts are reported along with mistakes in the data, so that nobody has to build once more to learn of them.
        ("text/Item.Garden.en.json", """{"strings":{"c_name":"carrot"}}""", "Item.Garden.zh.json(1): error CB014: the text 'c_name' is missing"),
    ];

    // References are only checked once every file can be read.
    private static readonly (string Path, string Text, string Error)[] LostReferences =
    [
        ("templates/part.xml", "<Object>\n<NoSuchThing/></Object>", "part.xml(2): error CB001"),
        ("scenes/place.xml", "<Scene><Object>\n<Camera sees='all'/></Object></Scene>", "place.xml(2): error CB002"),
        ("templates/look.xml", "<Object>\n<Sprite atlas='kit' sprite='lost'/>\n<Label Key='Shop:lost'/></Object>", "look.xml(2): error CB013"),
        ("templates/user.xml", "<Object>\n\n<Use template='look'/></Object>", "user.xml(3): error CB013: there is no text"),
        ("templates/bar.xml", "<Object>\n<ScrollBar list='#'/><DraggablePanel/></Object>", "bar.xml(2): error CB015: ScrollBar needs shown"),
        ("data/goods.xml", "<Records><ProtoInventoryItem id='honey' icon='box'/></Records>", "error CB014: honey has no name"),
        ("data/hives.xml", "<Records><ProtoDecoration id='hive' showInMarket='true'/></Records>", "error CB014: hive has no description"),
        ("data/places.xml", "<Records><ProtoRuin id='cave' numHeroSlots='1'/></Records>", "error CB014: cave lacks the text 'Dialogs:Adventure_Place_cave'"),
        ("data/quests.xml", "<Records><ProtoQuest id='hike' visible='true'/></Records>", "error CB014: hike lacks the text 'Quest:hike_name'"),
        ("text/Shop.zh.json", """{"strings":{"a":"甲"}}""", "Shop.en.json(1): error CB014: the text 'a' is missing"),
        ("text/Shop.en.json", """{"strings":{}}""", "Shop.en.json(1)"),
        ("clips/move.xml", "<Clip>\n<Track field='place' keys='0 1'/></Clip>", "move.xml(2): error CB002"),
        ("clips/turn.xml", "<Clip>\n<Track field='turn.q' keys='0 1'/></Clip>", "turn.xml(2): error CB002"),
    ];

    public ContentBuildTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "content", "fonts"));
        Put("art/kit/box.svg", Square);
    }

    private static string Tool
    {
        get
        {
            var home = new DirectoryInfo(AppContext.BaseDirectory);
            // tests/Game.Tests/bin/<configuration>/<framework>
            var (framework, configuration) = (home.Name, home.Parent!.Name);
            return Path.Combine(home.Parent.Parent!.Parent!.Parent!.Parent!.FullName, "src/ContentBuilder/bin", configuration, framework, "ContentBuilder.dll");
        }
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void PicturesArePackedAtDoubleSizeWithTheSettingsOfTheirKit()
    {
        Put("art/kit/pictures.xml", """<Pictures><Picture name="b*" also="crate" pad="1" borders="2 3 2 3"/></Pictures>""");

        Assert.Equal(0, Build().Code);

        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        Assets.Open(Path.Combine(folder, "out", "content"));
        var atlas = Assets.Load<Atlas>("kit")!;
        var box = atlas["crate"]!;
        Assert.Equal((10f, 6f, 8f, 4f), (box.Size.X, box.Size.Y, box.BodySize.X, box.BodySize.Y));
        Assert.Equal(20f, box.Texture.Width, 3);
        // 20 x 12 pixels with an edge of 4 around them, padded to 32 x 24, followed by the same image halved three times.
        var pixels = Unpack(File.ReadAllBytes(Path.Combine(folder, "out", "content", "pixels", "kit")));
        Assert.Equal((32 * 24 + 16 * 12 + 8 * 6 + 4 * 3) * 4, pixels.Length);
        foreach (var middle in (int[])[10 * 32 + 14, 32 * 24 + 5 * 16 + 7, 32 * 24 + 16 * 12 + 2 * 8 + 3])
            Assert.Equal([255, 0, 0, 255], pixels.AsSpan(middle * 4, 4).ToArray());
        App.Shutdown();
    }

    [Fact]
    public void TheLicenceOfAPictureKitGoesToThePlayers()
    {
        Put("art/kit/LICENSE.txt", "Free, as long as this text stays with the pictures");
        Assert.Equal(0, Build().Code);
        Assert.True(File.Exists(Path.Combine(folder, "out", "content", "art", "kit", "LICENSE.txt")));
    }

    [Fact]
    public void DataFilesAreBuiltIntoTheGamesRecords()
    {
        Put("data/all.xml", """
            <Records>
              <ProtoInventoryItem id="coin" icon="box"/>
              <ProtoLootTable id="L"><randomDrops item="coin" amount="2" dropRate="0.5"/><randomDrops item="coin"/></ProtoLootTable>
              <ProtoMill id="M" purchaseCosts="coin 5, coin" visibleExpression="-2 + 3 * (max(1, 2) - 1) == 1 &amp;&amp; !isIOS()"/>
              <ProtoMill id="N" like="M" levelUnlock="3" purchaseCosts=""/>
              <ProtoLandExpansion id="1,2" plotContains="POI:pond"/>
              <ProtoEvent id="E" startTime="getTimestamp('2030-01-01')"/>
              <ProtoUIManagerData id="U" dialogPrefabs="dialogs/*, other"/>
              <ProtoSetting id="tileSize" stringValue="45"/><ProtoSetting id="tilesPerExpansion" stringValue="8"/>
              <ProtoMapZone id="Z"><content><Place id="M" at="-0.5 9"/><Place id="M" at="-8 15"/></content></ProtoMapZone>
            </Records>
            """);
        Put("data/Event001/gift.xml", """<Records><ProtoInventoryItem id="gift"/></Records>""");
        Put("text/Item.en.json", """{"strings":{"coin_name":"coin"}}""");
        Put("text/Item.zh.json", """{"strings":{"coin_name":"金币"}}""");
        Put("templates/dialogs/one.xml", """<Object><WQAssetManager/></Object>""");

        var (code, output) = Build();

        Assert.True(code == 0, output);
        var records = Records("ProtoDB");
        var mill = (ProtoMill)records["M"];
        Assert.Equal(2, ((ProtoLootTable)records["L"]).randomDrops.Length);
        Assert.Equal([new("coin", 5), new("coin", 1)], mill.purchaseCosts!);
        var other = (ProtoMill)records["N"];
        Assert.Equal((3, 0, 0), (other.levelUnlock, other.purchaseCosts?.Length ?? 0, mill.levelUnlock));
        Assert.Equal(mill.visibleExpression!.rpnStream, other.visibleExpression!.rpnStream);
        Assert.Equal("POI:pond", ((ProtoLandExpansion)records["1,2"]).dc_plotContains);
        Assert.Equal(["'2030-01-01", "1", "getTimestamp", "()"], ((ProtoEvent)records["E"]).startTime!.rpnStream!);
        var (bin, packed) = Assert.Single(((ProtoMapZone)records["Z"]).content!);
        Assert.Equal("-1,1", bin);
        Assert.Contains("""{"pin":"M","x":-22.5,"y":0,"z":405}""", Encoding.UTF8.GetString(Zip.Decompress(packed)));
        Assert.True(mill.visibleExpression.EvaluateOrDefault(false));
        Assert.Equal(["dialogs/one", "other"], ((ProtoUIManagerData)records["U"]).dialogPrefabs!);
        Assert.Equal("dialogs/one", ((ProtoUIManagerData)records["U"]).prefabNameFromComponentType!["WQAssetManager"]);
        Assert.Equal(["gift"], Records("Event001").Keys);

        OrderedDictionary<string, ProtoData> Records(string name) =>
            WQProtoSerializer2.Deserialize(File.ReadAllBytes(Path.Combine(folder, "out", "content", "ProtoDB", name + ".bytes"))).datas;
    }

    [Fact]
    public void MistakesInTheMarketTablesAreReportedWithFileAndLine()
    {
        Put("config/market/marketlevelData.xml", """
            <markeLevels>
              <markeLevel level="1" priseLevel="1" prise="0" upgradeItems="coin,5"/>
              <markeLevel level="2" priseLevel="1" prise="many" upgradeItems="coin,5"/>
            </markeLevels>
            """);
        Put("config/market/marketGoodsPropertyData.xml", """
            <marketProperties>
              <marketProperty id="2000" kind="1" authorize="1" iconScale="1" needPrise="0" restockPrice="5|5|5" sellPrice="9|10|10"/>
            </marketProperties>
            """);
        Put("templates/supermarket/parts/waypoints.xml", """<Object><Object name="Door"/></Object>""");
        Put("config/market/marketPathData.xml", """
            <PathDirections>
              <Market_LV_1><PathDirection id="a" from="Door" to="Dor" direction="(0,0,0)"/></Market_LV_1>
            </PathDirections>
            """);
        Put("config/market/bubbleText.txt", "Cashier:InPay:a|b|c|d\n");

        var (code, output) = Build();

        Assert.Equal(1, code);
        Assert.Contains("marketlevelData.xml(3): error CB030: prise=\"many\"", output);
        Assert.Contains("marketGoodsPropertyData.xml(2): error CB030: the id must begin with the kind", output);
        Assert.Contains("marketGoodsPropertyData.xml(2): error CB030: a licence needs a price", output);
        Assert.Contains("marketGoodsPropertyData.xml(2): error CB030: sold for less than twice the cost", output);
        Assert.Contains("bubbleText.txt(2): error CB030", output);
        Assert.Contains("marketPathData.xml(2): error CB030: there is no way from Door to Dor", output);
        Assert.Contains("marketShopText.xml(1): error CB030", output);
    }

    [Theory]
    [InlineData(30, true)]
    [InlineData(31, false)]
    public void ASellPriceAboveWhatMakingTheGoodsIsWorthIsReported(int price, bool isSound)
    {
        Put("data/goods.xml", $"""
            <Records>
              <ProtoInventoryItem id="oven"/>
              <ProtoInventoryItem id="honey" sellPrice="8"/>
              <ProtoInventoryItem id="candle" source1="oven" purchaseCosts="honey 2" creationTimeSeconds="100" offerPrice="100" sellPrice="{price}"/>
            </Records>
            """);
        Assert.Equal(isSound, !Build().Output.Contains("candle sells for"));
    }

    [Fact]
    public void TakingBackAPublishedChangeRemovesItForPlayers()
    {
        Put("data/items.xml", """<Records><ProtoInventoryItem id="a"/></Records>""");
        Put("config/price.json", "5");
        Assert.Equal(0, Build(to: "old/content").Code);
        Put("data/items.xml", """<Records><ProtoInventoryItem id="b"/></Records>""");
        Put("config/price.json", "500");
        Assert.Equal(0, Build(to: "new/content").Code);

        var changed = Publish("new");
        Assert.Equal(2, changed.AllLoadableFiles.Count);
        Assert.Empty(WQAssetManifest.Merge(changed, Publish("old"))!.AllLoadableFiles);

        WQAssetManifest Publish(string present)
        {
            var output = Path.Combine(folder, "published-" + present);
            Assert.Equal(0, Run("publish", Path.Combine(folder, "old", "content"), Path.Combine(folder, present, "content"), output).Code);
            return WQAssetManifest.ParseOrNull(File.ReadAllText(Path.Combine(output, "manifest")))!;
        }
    }

    [Fact]
    public void ContentStaysAvailableToTheGameWhileItIsRebuilt()
    {
        Assert.Equal(0, Build().Code);
        var isLost = false;
        using var watcher = new FileSystemWatcher(Path.Combine(folder, "out", "content"), "content.stamp");
        watcher.Deleted += (_, _) => isLost = true;
        watcher.EnableRaisingEvents = true;
        Assert.Equal(0, Build().Code);
        Assert.False(isLost);
    }

    /// <summary>A limit on the length of files stands in for a full disk.</summary>
    [Fact]
    public void PicturesThatWereOnlyWrittenInPartAreWrittenAgain()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There is no such limit");
        // Too large to fit into a buffer, so that it is really written in parts.
        const string red = """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 90 90">
              <radialGradient id="light"><stop stop-color="#FF0000"/><stop offset="1"/></radialGradient><rect width="90" height="90" fill="url(#light)"/>
            </svg>
            """;
        var green = red.Replace("FF0000", "00FF00");
        Put("art/kit/box.svg", green);
        Assert.Equal(0, Build().Code);
        Put("art/kit/box.svg", red);
        Assert.Equal(0, Build().Code);
        var pixels = Path.Combine(folder, "out", "content", "pixels", "kit");
        var whole = File.ReadAllBytes(pixels);

        Put("art/kit/box.svg", green);
        var (code, _) = Start("sh", "-c", "trap '' XFSZ; ulimit -f 0; DOTNET_EnableWriteXorExecute=0 exec dotnet \"$@\"", "", Tool,
            Path.Combine(folder, "content"), Path.Combine(folder, "out/content"));
        Assert.NotEqual(0, code);
        Assert.NotEqual(whole, File.ReadAllBytes(pixels));

        Put("art/kit/box.svg", red);
        Assert.Equal(0, Build().Code);
        Assert.Equal(whole, File.ReadAllBytes(pixels));
    }

    [Fact]
    public void AFileThatIsSavedDuringTheBuildCountsAsNewer()
    {
        Assert.Equal(0, Build().Code);
        var content = Path.Combine(folder, "out", "content");
        Assert.True(File.GetLastWriteTimeUtc(Path.Combine(content, "content.stamp")) < File.GetLastWriteTimeUtc(Path.Combine(content, "pixels", "kit")));
    }

    [Fact]
    public void TheBuildDeletesOnlyFilesThatItWroteItself()
    {
        var letter = Path.Combine(folder, "out", "content", "letter.txt");
        Directory.CreateDirectory(Path.GetDirectoryName(letter)!);
        File.WriteAllText(letter, "Dear Mara");
        Assert.Equal(2, Build().Code);
        Assert.True(File.Exists(letter));
        File.Delete(letter);

        Assert.Equal(0, Build().Code);
        Assert.Equal(2, Build(from: "out/content", to: "content").Code);
        Assert.Equal(2, Build(to: "content/packed").Code);
        Assert.True(File.Exists(Path.Combine(folder, "content", "art", "kit", "box.svg")));

        // A failed build leaves the old content in place; the next successful one replaces it.
        var old = Path.Combine(folder, "out", "content", "old.txt");
        File.WriteAllText(old, "");
        Put("config/bad.xml", "<a>");
        Assert.Equal(1, Build().Code);
        Assert.True(File.Exists(old));
        File.Delete(Path.Combine(folder, "content", "config", "bad.xml"));
        Assert.Equal(0, Build().Code);
        Assert.False(File.Exists(old));
    }

    [Theory]
    [InlineData("files")]
    [InlineData("data")]
    [InlineData("references")]
    public void EveryMistakeFailsTheBuildAndIsReportedWithFileAndLine(string place)
    {
        var mistakes = place switch { "files" => DamagedFiles, "data" => DamagedData, _ => LostReferences };
        foreach (var (path, text, _) in mistakes)
            Put(path, text);

        var (code, output) = Build();

        Assert.Equal(1, code);
        Assert.All(mistakes, mistake => Assert.Contains(mistake.Error, output));
        Assert.False(File.Exists(Path.Combine(folder, "out", "content", "content.stamp")));
    }

    private void Put(string path, string text)
    {
        var file = Path.Combine(folder, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    private (int Code, string Output) Build(string from = "content", string to = "out/content") => Run(Path.Combine(folder, from), Path.Combine(folder, to));

    private static (int Code, string Output) Run(params string[] words) => Start("dotnet", [Tool, .. words]);

    private static (int Code, string Output) Start(string program, params string[] words)
    {
        using var process = Process.Start(new ProcessStartInfo(program, words)
        {
            RedirectStandardOutput = true,
            // Sweden writes numbers in another way than the game's files do.
            Environment = { ["LC_ALL"] = "sv_SE.UTF-8" },
        })!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, output);
    }

    private static byte[] Unpack(byte[] kit)
    {
        using var all = new MemoryStream();
        var band = new byte[1 << 20];
        for (var at = 0; at < kit.Length;)
        {
            var length = BitConverter.ToInt32(kit, at);
            all.Write(band, 0, LZ4Codec.Decode(kit, at + sizeof(int), length, band, 0, band.Length));
            at += sizeof(int) + length;
        }
        return all.ToArray();
    }
}
