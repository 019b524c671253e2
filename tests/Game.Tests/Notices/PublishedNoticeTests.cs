/*
 * Plays the publisher by writing files into a folder that services.json names, then checks what
 * the game fetches from there and what it still knows after a restart. Each test has its own
 * StartedGame instead of a shared one, since it restarts the game and leaves files in its data
 * folder. The folder has to be named before the game looks for news.
 */
using System.IO.Compression;
using Shopvane.LocalServices;

namespace Shopvane.NoticesTests;

[Trait("Process", "Saves")]
public sealed class PublishedNoticeTests : IDisposable
{
    private const string Drawing = "a drawing";

    private readonly StartedGame started = new();

    /// <summary>
    /// Takes any file as long as Drawing, 9 bytes, for a picture and returns null for others, so a
    /// test can publish a picture as plain text.
    /// </summary>
    private sealed class Reader : IPhotoSource
    {
        public void Take(string file, Action<bool> done) => done(false);

        public Texture? Read(byte[] photo) => photo.Length == Drawing.Length ? new Texture(481, 507, null) : null;
    }

    public void Dispose()
    {
        // The source is static and would otherwise outlive this game and reach the next test.
        HeadPhotos.Source = null;
        started.Dispose();
    }

    /// <summary>A notice with its picture comes first on the board, even after a restart without the server.</summary>
    [Fact]
    public void APublishedNoticeSurvivesABrokenListAndARestart()
    {
        var game = started.Play;
        HeadPhotos.Source = new Reader();
        var folder = CreatePublishedFolder();
        // Remembers the notice that the game shows on its own. Finding it in second place later
        // proves that just one published notice was put before it.
        var own = NoticeCurrency.NoticeCurrencyList[0].picname;
        // Of the three entries only fair_1 can be shown: the first name leads out of the folder,
        // and no picture is ever written for the last.
        Publish("""
            <Notices>
                <Notice picname="../evil" type="Normal"/>
                <Notice picname="fair_1" type="Normal"/>
                <Notice picname="lost" type="Normal"/>
            </Notices>
            """, 1);
        File.WriteAllText(Path.Combine(folder, "fair_1.png"), Drawing);
        Check();
        game.WaitFor(static () => NoticeCurrency.NoticeCurrencyList[0].picname == "fair_1", "The notice does not come");
        Assert.Equal(own, NoticeCurrency.NoticeCurrencyList[1].picname);

        // A newer list that breaks off in the middle of a tag must leave the earlier notices as
        // they are.
        Publish("<Notices><Notice", 2);
        Check();
        Assert.Equal("fair_1", NoticeCurrency.NoticeCurrencyList[0].picname);
        game.SaveAndRestart();
        HeadPhotos.Source = new Reader();
        // No check for news runs after the restart, so the notice has to come from what the game
        // kept itself.
        NoticeCurrency.Reload();
        Assert.Equal("fair_1", NoticeCurrency.NoticeCurrencyList[0].picname);

        void Publish(string list, int day)
        {
            var file = Path.Combine(folder, "Notice.xml");
            File.WriteAllText(file, list);
            // Sets the time by hand, so that the second list is newer than the first even if both
            // are written within the same moment.
            File.SetLastWriteTimeUtc(file, new DateTime(2026, 1, day));
        }

        void Check()
        {
            game.Run(11f);
            DownloadNoticePic.noticeVersionCheck();
            game.Run(2f);
        }
    }

    /// <summary>The table of texts is already read when the downloaded one arrives.</summary>
    [Fact]
    public void PublishedTextsAreAnnouncedAndUsedFromTheNextStart()
    {
        var game = started.Play;
        var folder = CreatePublishedFolder();
        // The table is closed before the archive, as using releases in reverse order. The entry
        // must be complete before the archive writes its directory, and the archive before the
        // manifest names it.
        using (var zip = ZipFile.Open(Path.Combine(folder, "texts"), ZipArchiveMode.Create))
        using (var table = new StreamWriter(zip.CreateEntry("text/language-table.txt").Open()))
            table.Write(Assets.Load<TextAsset>("text/language-table")!.Text + "\nui_Help=帮忙|A hand||");
        // The build time is one above that of the loaded manifest, which makes this content newer,
        // while the required version stays that of the running game.
        File.WriteAllText(
            Path.Combine(folder, "manifest"),
            $"AppVersionRequiredByDLC:{WQAssetManager.AppVersion}\nBuildTime:{WQAssetManager.LoadedManifest!.BuildTime + 1}\nBundle:texts\nEndOfFile\n");
        WQAssetManager.DownloadLatestContentCore(static _ => { });
        // Such news waits for empty shelves.
        FullMarket.Stock();
        game.WaitFor("GenericDialog(Clone)", 60f);
        game.Tap("GenericDialog(Clone)/First");
        // The news has been announced, but the old text stays in use until the restart.
        Assert.Equal("Help", GameText.Of("ui_Help"));
        game.SaveAndRestart();
        game.WaitFor(static () => WQStartupManager.Finished, "the start never ended");
        Assert.Equal("A hand", GameText.Of("ui_Help"));
    }

    /// <summary>Names the folder from which the game fetches what is published.</summary>
    private static string CreatePublishedFolder()
    {
        var folder = Directory.CreateDirectory(Path.Combine(Paths.Data, "to-publish")).FullName;
        // Backslashes of a Windows path would count as escapes in JSON, so they are turned into
        // slashes.
        File.WriteAllText(Path.Combine(Paths.Data, "services.json"), $$"""{"publishedFolder": "{{folder.Replace('\\', '/')}}"}""");
        return folder;
    }
}
