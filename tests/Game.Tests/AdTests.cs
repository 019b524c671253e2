using Shopvane.LocalServices;
using Vap;

namespace Shopvane.Tests;

public sealed class AdTests(StartedGame game) : IClassFixture<StartedGame>
{
    private const string Item = """{"id":1,"impressionId":"i","creatives":[{"id":2,"type":"TYPE","contents":[{"id":3,"class":"content","payloadType":"KIND","payload":"PAYLOAD"}]}]MORE}""";

    /// <summary>An absolute path is an absolute address on some systems: it must never be opened.</summary>
    [Theory]
    [InlineData("image", "URL", "//shop.example/a.png", "", "http://shop.example/a.png")]
    [InlineData("IMAGE", "URL", "/etc/passwd", "", null)]
    [InlineData("IMAGE", "URL", "file:///etc/passwd", "", null)]
    [InlineData("IMAGE", "HTML", "<b>Hello</b>", "", null)]
    [InlineData("IMAGE_WITH_RICH_URL", "URL", "https://shop.example/a.png", "", null)]
    [InlineData("IMAGE", "URL", "https://shop.example/a.png", ""","clientTargeting":{}""", null)]
    public void OnlyWhatCanBeShownBecomesAnAd(string type, string kind, string payload, string more, string? picture)
    {
        var item = Item.Replace("TYPE", type).Replace("KIND", kind).Replace("PAYLOAD", payload).Replace("MORE", more);
        var ads = Ad.ParseAds(Json.ReadMap($$"""{"calls":[{"data":{"adSlots":[{"name":"a","lineItems":[{{item}}]}]} }]}"""));
        Assert.Equal(picture, ads["a"].SingleOrDefault()?.ImageURL);
    }

    [Fact]
    public void NothingIsAskedUntilAdvertisingIsOnAndThenWithoutAnythingPersonal()
    {
        var (ads, errors) = (0, 0);
        Ask();
        Assert.Equal((0, 1, 0), (ads, errors, LocalAdEngine.Heard.Count));
        AdManager.Wanted = true;
        Ask();
        Ask();
        game.Play.WaitFor(() => ads == 2, "no ad came", 20f);
        AdManager.Wanted = null;
        var asked = Assert.Single(LocalAdEngine.Heard);
        Assert.Contains("selectAds", asked);
        Assert.DoesNotContain($"{SocialNet.UserID}", asked);
        Assert.DoesNotContain(Environment.MachineName, asked);

        void Ask() => AdManager.Instance!.RequestAd("valley-news", _ => ads++, _ => errors++);
    }
}
