using Shopvane.LocalServices;

namespace Shopvane.Tests;

public sealed class PublishedNoticeTests : IDisposable
{
    private const string Drawing = "a drawing";

    private readonly StartedGame started = new();

    private sealed class Reader : IPhotoSource
    {
        public void Take(string file, Action<bool> done) => done(false);

        public Texture? Read(byte[] photo) => photo.Length == Drawing.Length ? new Texture(481, 507, null) : null;
    }

    public void Dispose()
    {
        HeadPhotos.Source = null;
        started.Dispose();
    }

    /// <summary>A notice with its picture comes first on the board, even after a restart without the server.</summary>
    [Fact]
    public void APublishedNoticeSurvivesABrokenListAndARestart()
    {
        var game = started.Play;
        HeadPhotos.Source = new Reader();
        var folder = Directory.CreateDirectory(Path.Combine(Paths.Data, "to-publish")).FullName;
        File.WriteAllText(Path.Combine(Paths.Data, "services.json"), $$"""{"publishedFolder": "{{folder.Replace('\\', '/')}}"}""");
        var own = NoticeCurrency.NoticeCurrencyList[0].picname;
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

        Publish("<Notices><Notice", 2);
        Check();
        Assert.Equal("fair_1", NoticeCurrency.NoticeCurrencyList[0].picname);
        game.SaveAndRestart();
        HeadPhotos.Source = new Reader();
        NoticeCurrency.Reload();
        Assert.Equal("fair_1", NoticeCurrency.NoticeCurrencyList[0].picname);

        void Publish(string list, int day)
        {
            var file = Path.Combine(folder, "Notice.xml");
            File.WriteAllText(file, list);
            File.SetLastWriteTimeUtc(file, new DateTime(2026, 1, day));
        }

        void Check()
        {
            game.Run(11f);
            DownloadNoticePic.noticeVersionCheck();
            game.Run(2f);
        }
    }
}
