using Shopvane.LocalServices;
using Vap;

namespace Shopvane.AdsTests;

public sealed class AdTests(StartedGame game) : IClassFixture<StartedGame>
{
    private const string Item = """
        {"id":1,"impressionId":"i","creatives":[
            {"id":2,"type":"TYPE","contents":[{"id":3,"class":"content","payloadType":"KIND","payload":"PAYLOAD"}]}
        ]MORE}
        """;

    /// <summary>On some systems an absolute path counts as a URL: it must never be opened.</summary>
    [Theory]
    [InlineData("image", "URL", "//shop.example/a.png", "", "http://shop.example/a.png")]
    [InlineData("IMAGE", "URL", "/etc/passwd", "", null)]
    [InlineData("IMAGE", "URL", "file:///etc/passwd", "", null)]
    [InlineData("IMAGE", "HTML", "<b>Hello</b>", "", null)]
    [InlineData("IMAGE_WITH_RICH_URL", "URL", "https://shop.example/a.png", "", null)]
    [InlineData("IMAGE", "URL", "https://shop.example/a.png", ""","clientTargeting":{}""", null)]
    public void OnlyItemsThatCanBeDisplayedBecomeAds(string type, string kind, string payload, string more, string? picture)
    {
        var item = Item.Replace("TYPE", type).Replace("KIND", kind).Replace("PAYLOAD", payload).Replace("MORE", more);
        var ads = Ad.ParseAds(Json.ReadMap($$"""{"calls":[{"data":{"adSlots":[{"name":"a","lineItems":[{{item}}]}]} }]}"""));
        Assert.Equal(picture, ads["a"].SingleOrDefault()?.ImageURL);
    }

    /// <summary>Scripts of a web page never run: only its words, one picture and one web link are kept.</summary>
    [Theory]
    [InlineData("<head><title>x</title></head><p>Hello &amp;\n <b>you</b></p><script>steal()</script>",
        "Hello & you", null, null)]
    [InlineData("Hi <script>steal()",
        "Hi", null, null)]
    [InlineData("<img src='file:///etc/a.png'><img alt='' src=\"https://a.example/b.png\"><a href='javascript:x()'>one</a>",
        "one", "https://a.example/b.png", null)]
    [InlineData("<a class=\"c\" href='https://a.example/?a=1&amp;b=2'>two",
        "two", null, "https://a.example/?a=1&b=2")]
    public void AdPageKeepsOnlyTextOnePictureAndOneWebLink(string html, string text, string? picture, string? link) =>
        Assert.Equal(new AdPage(text, picture, link), AdPage.Read(new AdContent(1, "content", IsUrlPayload: false, html, null)));

    [Fact]
    public void StatisticsRecordedByOtherEditionsSurviveSaving()
    {
        var hub = new SceneObject("Hub").Add<StatManager>();
        Assert.Equal("""{"ssdt":-62135596800000,"sc":1,"currencyPurchased":{}}""", Json.Write(hub.GetBlobDataToSave()));
        const string Saved = """{"ssdt":1500000000000,"sc":3,"currencyPurchased":{"key":20}}""";
        hub.RestoreFromBlobData(Json.ReadMap(Saved)!);
        Assert.Equal(Saved, Json.Write(hub.GetBlobDataToSave()));
        EngineObject.Destroy(hub.Owner);
    }

    [Fact]
    public void AWatchedAdPaysOnce()
    {
        AdManager.Wanted = true;
        var coins = InventoryHelper.CountOf("coin");
        Ad? film = null;
        AdManager.Instance!.RequestAd("valley-film", ad => film = ad, static _ => { });
        game.Play.WaitFor(() => film is not null, "no ad came", 20f);
        // The ad service pays but its answer gets lost; the next answer says that it has already paid.
        StandIns.Web.Answers["ads"] = AnswerKind.Twice;
        Assert.True(AdView.Open(film!));
        game.Play.Run(3f);
        Assert.Equal(coins, InventoryHelper.CountOf("coin"));
        game.Play.Run(5f);
        game.Play.Tap("AdView(Clone)/Close");
        game.Play.WaitFor(() => InventoryHelper.CountOf("coin") == coins + 60, "nothing was paid", 20f);
        StandIns.Web.Answers.Clear();
        AdManager.Wanted = null;
    }

    [Fact]
    public void AdRequestsNeedAdvertisingOnAndHoldNoPersonalData()
    {
        var (ads, errors) = (0, 0);
        Ask();
        Assert.Equal((0, 1, 0), (ads, errors, Questions().Count()));
        AdManager.Wanted = true;
        Ask();
        Ask();
        game.Play.WaitFor(() => ads == 2, "no ad came", 20f);
        AdManager.Wanted = null;
        var asked = Assert.Single(Questions());
        Assert.Contains("selectAds", asked);
        Assert.DoesNotContain($"{SocialNet.UserID}", asked);
        Assert.DoesNotContain(Environment.MachineName, asked);

        static IEnumerable<string> Questions() => LocalAdEngine.Heard.Where(static question => question.Contains("more-games"));

        void Ask() => AdManager.Instance!.RequestAd("more-games", _ => ads++, _ => errors++);
    }
}
