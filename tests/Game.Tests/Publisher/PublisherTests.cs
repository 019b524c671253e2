/*
 * Starts a bare GameCenter against small publisher services and checks what it makes of their
 * answers. The services must be assigned before Start, because the center asks them while it is
 * added and during the one frame that Start runs. They call back before they return, so the
 * results can be read as soon as Start is done. AtHome also records what it is told, which shows
 * when page counts are sent.
 */
namespace Shopvane.PublisherTests;

/// <summary>The publisher's answers about accounts and switches, at home and abroad.</summary>
public sealed class PublisherTests : GameTest
{
    private sealed class AtHome(string packs) : IPublisherSdk
    {
        public List<string> Told { get; } = [];

        public void initAPIT(int appId, Action<string> initCallback) => initCallback("1");

        public string getUid() => "7";

        public string getToken() => "secret";

        public void getPacksListT(Action<string> packsCallback) => packsCallback(packs);

        public void sendPageLogT(int logid, string json, string remark) => Told.Add(json);

        public void setMapid(int pageId) => Told.Add($"{pageId}");
    }

    private sealed class Abroad : IOverseasSdk
    {
        public string Player { get; private set; } = "";

        public string getUid() => "300000000";

        /// <summary>
        /// "1" and "true" both have to be read as true, and the ratio is in percent: "150" becomes
        /// 1.5.
        /// </summary>
        public string getRemoteStringParam(string key) => key switch
        {
            "HollarinLoad" => "0",
            "MonthcardCollect" => "1",
            "MonthcardCollectCu" => "true",
            "CatchCowRatio" => "150",
            _ => "",
        };

        public void updateUserInfo(string phone, string nickname, Action<string> onResult) => Player = nickname;
    }

    [Fact]
    public void UnreadablePublisherSettingsKeepTheirDefaults()
    {
        // "x" is no number, so ShowBtUI stays 1, while the quoted "300" is still read as 300.
        // HollarinLoad is absent and stays "1".
        GameCenter.Sdk = new AtHome("""{"status":1,"param":{"ShowBtUI":"x","MonthcardCollect":true,"video_reward_coin":"300","GeneralControl":2}}""");
        var center = Start();
        Assert.True(center.gotParamPacks);
        Assert.Equal((1, true, 300, "1"), (center.ShowBtUI, center.isTodayGiftCanRecieve, center.video_reward_coin, center.HollarinLoad));
        Assert.False(GameCenter.isClear);
        // The home id is added to 300,000,000, so "7" becomes 300,000,007. The overseas id in the
        // next test is taken as it is.
        Assert.Equal((300_000_007UL, "secret"), (center.kelbId, center.token));
    }

    [Fact]
    public void TheOverseasEditionAsksTheOverseasService()
    {
        // The object stays inactive until configIsGoogle is set, so the component does not start
        // with the flag unset.
        var edition = new SceneObject("Edition") { Active = false };
        edition.Add<GoogleSymble>().configIsGoogle = true;
        edition.Active = true;
        GameCenter.Sdk = new AtHome("");
        var service = new Abroad();
        GameCenter.Overseas = service;
        var center = Start();
        Assert.True(center.gotParamPacks);
        Assert.Equal((300_000_000UL, "0", true, 1.5f), (center.kelbId, center.HollarinLoad, center.isTodayGiftCanRecieve, center.CatchCowRatio));
        Assert.True(center.isTodayGiftCanRecieve2);
        Assert.True(GameCenter.isClear);
        ServiceAddresses.Current = new ServiceAddresses { IsNetworkOpen = static () => true };
        GameCenter.UpdateUserInfo("Ann", "");
        Assert.Equal("Ann", service.Player);
    }

    [Fact]
    public void PageCountsAreKeptUntilThePublisherHasReceivedThem()
    {
        var service = new AtHome("");
        GameCenter.Sdk = service;
        var pages = LogPageManager.Instance;
        pages.Add(12);
        pages.Add(40);
        pages.Remove(40);
        pages.Add(12);
        ServiceAddresses.Current = new ServiceAddresses { IsNetworkOpen = static () => false };
        // Without a network nothing is sent and the counts stay. The next pause sends them, and
        // the one after that has nothing left to send.
        pages.OnApplicationPause(true);
        ServiceAddresses.Current = new ServiceAddresses { IsNetworkOpen = static () => true };
        pages.OnApplicationPause(true);
        pages.OnApplicationPause(true);
        // Removing page 40 reports the return to page 12, hence three times "12", but does not
        // count as a visit: 12 was opened twice and 40 once.
        Assert.Equal(["12", "40", "12", "12", """{"logid":10,"data":"12_2,40_1"}"""], service.Told);
    }

    private static GameCenter Start()
    {
        var center = new SceneObject("GameCenter").Add<GameCenter>();
        App.Frame(0.02f);
        return center;
    }
}
