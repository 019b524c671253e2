/*
 * Checks which content WQAssetManager puts in use: the packed files, the installed bundles or
 * newer ones in the player's cache. Each test lays out manifests and bundles in a temporary
 * folder, then Load or Download runs game frames until the manager's callback answers. Note reads
 * the "note" asset, whose text tells which content won. Reaching the market is a separate step,
 * taken by Play or EnterMarket, because new content is kept or cleared away only from then on. The
 * app, the asset folder, the web handler and the service address are static state, so each test
 * sets up its own before loading.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

public sealed class ContentLoadingTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    /// <summary>
    /// Bundles that came with the game, inside the folder that Assets opens.
    /// </summary>
    private readonly string installed;
    /// <summary>
    /// Bundles in the player's folder, under Paths.Data. Downloads arrive here with their manifest
    /// named newManifest.
    /// </summary>
    private readonly string cache;

    public ContentLoadingTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        installed = Path.Combine(folder, "content", "Bundles");
        cache = Path.Combine(folder, "player", "Bundles");
        // Tests write straight into both folders, and File.WriteAllText doesn't create missing
        // ones.
        Directory.CreateDirectory(installed);
        Directory.CreateDirectory(cache);
        Write(Path.Combine(folder, "content", "note.txt"), "packed");
        Assets.Open(Path.Combine(folder, "content"));
        Paths.Data = Path.Combine(folder, "player");
    }

    public void Dispose()
    {
        // The app stops before the folder that its assets and player data point to is deleted.
        App.Shutdown();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void DownloadedContentOverridesThePackedContentAndIsKept()
    {
        // The data file is named only by the installed manifest and lies only in the installed
        // folder. It must still turn up in the cache, beside what was downloaded.
        Manifest(Path.Combine(installed, "manifest"), "AppVersionRequiredByDLC:6\nBuildTime:1\nProtoDB:data");
        Write(Path.Combine(installed, "data"), "d");
        Manifest(Path.Combine(cache, "newManifest"), "AppVersionRequiredByDLC:6\nBuildTime:2\nBundle:shop");
        // This bundle is deflated as a whole, while other tests store the bare zip, so both forms
        // have to load.
        File.WriteAllBytes(Path.Combine(cache, "shop"), Deflated(Bundle("new")));
        // No manifest names this file, so it must be gone once the new content is kept.
        Write(Path.Combine(cache, "old"), "");

        Assert.Equal("packed", Note());
        Assert.True(Load());

        Assert.Equal("new", Note());
        Assert.Equal(2, WQAssetManager.LoadedManifest!.BuildTime);
        Assert.Equal([Path.Combine(cache, "data")], WQAssetManager.DownloadedProtoDBPaths);
        Play();
        // newManifest is gone and manifest is there instead: content that proved itself has become
        // the kept version.
        Assert.Equal(["data", "manifest", "shop"], Directory.GetFiles(cache).Select(Path.GetFileName).Order());
    }

    [Fact]
    public void TheMarketAndDownloadsGoOnWhileASlowDiskKeepsTheContent()
    {
        Manifest(Path.Combine(installed, "manifest"), "AppVersionRequiredByDLC:6\nBuildTime:1");
        Manifest(Path.Combine(cache, "newManifest"), "AppVersionRequiredByDLC:6\nBuildTime:2");
        Assert.True(Load());
        using var free = new ManualResetEventSlim();
        // Holds up the disk queue, so that the work EnterMarket adds has to wait behind it. The
        // limit of 30 seconds ends the wait even if the test fails before setting the event.
        DiskQueue.Add(() => free.Wait(TimeSpan.FromSeconds(30)));
        // Play would wait for the queue here, so only its first half is used.
        EnterMarket();
        Assert.True(File.Exists(Path.Combine(cache, "newManifest")));

        // What arrives meanwhile isn't deleted as something that nobody needs.
        Publish(new Dictionary<string, byte[]> { ["manifest"] = Text("AppVersionRequiredByDLC:6\nBuildTime:3\nBundle:shop"), ["shop"] = Bundle("new") });
        // Frees the disk from another thread after 300 ms, while Download is busy running frames
        // on this one.
        Task.Delay(300).ContinueWith(_ => free.Set());
        Assert.Equal(WQAssetManager.DownloadResult.NewContentDownloaded, Download());
        DiskQueue.Finish();
        // Build 2 is now kept as manifest, and build 3 waits as newManifest with its bundle,
        // although build 2 doesn't name that bundle.
        Assert.Equal(["manifest", "newManifest", "shop"], Directory.GetFiles(cache).Select(Path.GetFileName).Order());
    }

    /// <summary>
    /// Each case has one kind of flaw: another app version, a file that is no bundle, a bundle cut
    /// short, a missing data file, or a path that leaves the cache. The last path leads to the
    /// packed note.txt, which exists, so that case can't pass merely because a file is missing.
    /// </summary>
    [Theory]
    [InlineData("AppVersionRequiredByDLC:7\nBundle:shop")]
    [InlineData("AppVersionRequiredByDLC:6\nBuildTime:2\nBundle:damaged")]
    [InlineData("AppVersionRequiredByDLC:6\nBuildTime:2\nBundle:cut")]
    [InlineData("AppVersionRequiredByDLC:6\nBuildTime:2\nProtoDB:missing")]
    [InlineData("AppVersionRequiredByDLC:6\nBuildTime:2\nProtoDB:../../content/note.txt")]
    public void ADownloadThatFailsToLoadLeavesTheInstalledContentInUse(string downloaded)
    {
        Manifest(Path.Combine(installed, "manifest"), "AppVersionRequiredByDLC:6\nBuildTime:1");
        Manifest(Path.Combine(cache, "newManifest"), downloaded);
        File.WriteAllBytes(Path.Combine(cache, "shop"), Bundle("new"));
        Write(Path.Combine(cache, "damaged"), "neither deflated nor a bundle");
        // A zip keeps its directory at the end, so the first 40 bytes alone can't be opened.
        File.WriteAllBytes(Path.Combine(cache, "cut"), Bundle("new")[..40]);

        // True although the download was refused, because the installed manifest could be loaded
        // in its place.
        Assert.True(Load());

        Assert.Equal("packed", Note());
        Assert.Equal(1, WQAssetManager.LoadedManifest!.BuildTime);
        Assert.Empty(WQAssetManager.DownloadedProtoDBPaths);
        Play();
        Assert.False(File.Exists(Path.Combine(cache, "newManifest")));
        Assert.False(File.Exists(Path.Combine(cache, "damaged")));
        Assert.False(File.Exists(Path.Combine(cache, "cut")));
    }

    [Fact]
    public void NewContentThatNeverReachesTheMarketIsRolledBack()
    {
        Manifest(Path.Combine(installed, "manifest"), "AppVersionRequiredByDLC:6\nBuildTime:1");
        Publish("good", 2);
        Assert.Equal("good", LoadedNote());
        // Reaching the market makes build 2 the content to fall back on.
        Play();

        Publish("bad", 3);
        // One failed start isn't enough to drop new content: the player may have closed the game early.
        Assert.Equal("bad", LoadedNote());
        // The start before this one loaded build 3 but never reached the market, so this one uses
        // build 2 again.
        Assert.Equal("good", LoadedNote());
        Play();
        // The same build gets one more try. After that second failed start, publishing it a third
        // time changes nothing, and only build 4 is tried again.
        Publish("bad", 3);
        Assert.Equal("bad", LoadedNote());
        Assert.Equal("good", LoadedNote());
        Publish("bad", 3);
        Assert.Equal("good", LoadedNote());
        Publish("mended", 4);
        Assert.Equal("mended", LoadedNote());

        // Puts a download straight into the cache, without the web. The hash in the name gives
        // bundles with different notes different files, so "bad" doesn't overwrite the bundle that
        // "good" needs for the way back.
        void Publish(string note, int time)
        {
            var shop = Bundle(note);
            var name = "shop." + Convert.ToHexStringLower(MD5.HashData(shop));
            File.WriteAllBytes(Path.Combine(cache, name), shop);
            Manifest(Path.Combine(cache, "newManifest"), $"AppVersionRequiredByDLC:6\nBuildTime:{time}\nBundle:{name}");
        }

        // Stands for one start of the game without reaching the market. App.Begin marks the start;
        // the second Load has none before it and so must not use up a try.
        string LoadedNote()
        {
            App.Begin();
            Assets.Open(Path.Combine(folder, "content"));
            Assert.True(Load());
            var note = Note();
            // The game may restart within the same process, and keeps its content.
            Assert.True(Load());
            Assert.Equal(note, Note());
            return note;
        }
    }

    [Fact]
    public void WithoutAnyManifestTheGameRunsOnThePackedContent()
    {
        // False is an answer here: Load throws if the callback never comes.
        Assert.False(Load());
        Assert.Null(WQAssetManager.LoadedManifest);
        Assert.Equal("packed", Note());
    }

    [Fact]
    public void PublishedContentIsDownloadedOnceAndUsedFromTheNextStart()
    {
        Manifest(Path.Combine(installed, "manifest"), "AppVersionRequiredByDLC:6\nBuildTime:1");
        var shop = Bundle("new");
        var name = "shop." + Convert.ToHexStringLower(MD5.HashData(shop));
        var asked = Publish(new Dictionary<string, byte[]> { ["manifest"] = Text($"AppVersionRequiredByDLC:6\nBuildTime:2\nBundle:{name}"), [name] = shop });

        Assert.Equal(WQAssetManager.DownloadResult.NewContentDownloaded, Download());
        Assert.Equal(WQAssetManager.DownloadResult.AlreadyHaveLatestContent, Download());
        // The second check asks only for the manifest and stops there, since its content is
        // already in the cache.
        Assert.Equal(["manifest", name, "manifest"], asked);
        // A finished download changes nothing in the running game until the next Load.
        Assert.Equal("packed", Note());
        Assert.True(Load());
        Assert.Equal("new", Note());
    }

    /// <summary>
    /// The manifests name a path outside the cache, a file whose bytes don't match the MD5 in its
    /// name, and a file the server lacks. The last is a web page instead of a manifest, so it is
    /// sent without the closing EndOfFile line.
    /// </summary>
    [Theory]
    [InlineData("AppVersionRequiredByDLC:6\nBuildTime:2\nBundle:../evil")]
    [InlineData("AppVersionRequiredByDLC:6\nBuildTime:2\nBundle:shop.0123456789abcdef0123456789abcdef")]
    [InlineData("AppVersionRequiredByDLC:6\nBuildTime:2\nBundle:missing")]
    [InlineData("<!DOCTYPE html>")]
    public void DownloadsThatDoNotMatchTheirManifestAreDiscarded(string manifest)
    {
        Publish(new Dictionary<string, byte[]>
        {
            ["manifest"] = manifest[0] == '<' ? Encoding.UTF8.GetBytes(manifest) : Text(manifest),
            ["evil"] = [1],
            ["shop.0123456789abcdef0123456789abcdef"] = Bundle("cut off"),
        });
        Assert.Equal(WQAssetManager.DownloadResult.DownloadFailed, Download());
        // Nothing may stay behind, not even the manifest that did arrive.
        Assert.Empty(Directory.GetFiles(cache));
    }

    /// <summary>Published content may replace this table, so its paths can't be trusted.</summary>
    [Fact]
    public void BundlesWithPathsOutsideTheirFolderAreIgnored()
    {
        var config = Path.Combine(folder, "content", "config");
        Directory.CreateDirectory(config);
        // "C:evil" has neither dots nor a slash, yet on Windows it leads to another place, so
        // looking for ".." alone would not be enough.
        Write(Path.Combine(config, "bundles.xml"), """
            <Bundles>
                <Bundle id="Good" file="good"/>
                <Bundle id="Evil" file="../../evil" early="True"/>
                <Bundle id="Drive" file="C:evil" early="True"/>
            </Bundles>
            """);
        // The constructor opened this folder before the table existed, so it is opened again.
        Assets.Open(Path.Combine(folder, "content"));
        Assert.NotNull(BundleDataManager.getBundleById("Good"));
        Assert.Null(BundleDataManager.getBundleById("Evil"));
        Assert.Null(BundleDataManager.getBundleById("Drive"));
    }

    [Fact]
    public void AnInterruptedContentCheckDoesNotBlockTheNextOne()
    {
        // With nothing published, a check that really runs ends in DownloadFailed. That result
        // shows the second check was not held up by the first, which is stopped before any frame
        // has run.
        Publish([]);
        WQAssetManager.DownloadLatestContentCore(static _ => { });
        CoroutineHelper.Instance.StopRoutines();
        Assert.Equal(WQAssetManager.DownloadResult.DownloadFailed, Download());
    }

    private static void Write(string file, string text) => File.WriteAllText(file, text);

    private static void Manifest(string file, string lines) => Write(file, lines.ReplaceLineEndings("\n") + "\nEndOfFile\n");

    private static byte[] Bundle(string note)
    {
        var stream = new MemoryStream();
        // Both usings must end before ToArray, because the zip writes its directory only when it
        // is closed.
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        using (var writer = new StreamWriter(zip.CreateEntry("note.txt").Open()))
            writer.Write(note);
        return stream.ToArray();
    }

    private static byte[] Deflated(byte[] bytes)
    {
        var stream = new MemoryStream();
        using (var packed = new ZLibStream(stream, CompressionLevel.Fastest, leaveOpen: true))
            packed.Write(bytes);
        return stream.ToArray();
    }

    /// <summary>
    /// Runs frames until the callback answers. The result is nullable so that false differs from no
    /// answer yet. It gives up after 1000 frames, which are 20 seconds of game time, and the short
    /// sleep leaves background threads time to work.
    /// </summary>
    private static bool Load()
    {
        bool? result = null;
        WQAssetManager.LoadDownloadedContent(loaded => result = loaded);
        for (var i = 0; i < 1000 && result is null; i++)
        {
            App.Frame(0.02f);
            Thread.Sleep(1);
        }
        return result ?? throw new TimeoutException();
    }

    /// <summary>Lets the player reach the market: only then does new content count as working.</summary>
    private static void Play()
    {
        EnterMarket();
        // Files are moved and deleted on the disk queue, so tests may look at the cache only after
        // this.
        DiskQueue.Finish();
    }

    private static void EnterMarket()
    {
        // The notification needs a manager in the scene to act on it. It is destroyed at once, so
        // that a later call doesn't find two.
        var manager = new SceneObject("Managers").Add<WQAssetManager>();
        WQEngineNotifications.RaiseEnterSuperMarket(true);
        EngineObject.DestroyNow(manager.Owner);
    }

    private static string Note() => WQAssetManager.Load<TextAsset>("note")!.Text;

    private static byte[] Text(string lines) => Encoding.UTF8.GetBytes(lines + "\nEndOfFile\n");

    /// <summary>
    /// Serves the files from a local web server. The returned list is live: it grows with each
    /// request, in order, also for names that have no file.
    /// </summary>
    private static List<string> Publish(Dictionary<string, byte[]> files)
    {
        var asked = new List<string>();
        var web = new LocalWebServer();
        web.Add("new/6/Desktop/", request =>
        {
            var name = request.RequestUri!.Segments[^1];
            asked.Add(name);
            return files.GetValueOrDefault(name);
        });
        HTTP.Request.Handler = web;
        ServiceAddresses.Current = new ServiceAddresses { Published = LocalWebServer.Address + "new/" };
        return asked;
    }

    private static WQAssetManager.DownloadResult Download()
    {
        WQAssetManager.DownloadResult? result = null;
        WQAssetManager.DownloadLatestContentCore(r => result = r);
        // At most 3000 frames, so at least 3 seconds of real time, well above the 300 ms for which
        // one test blocks the disk.
        for (var i = 0; i < 3000 && result is null; i++)
        {
            App.Frame(0.02f);
            Thread.Sleep(1);
        }
        return result ?? throw new TimeoutException();
    }
}
